#pragma once

#include <string_view>

#include "game/data/StatType.h"
#include "game/data/TableArray.h"
#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct FusionRuneData : TableData {
  static constexpr TableType Table = TableType::FusionRune;
  COLUMN(0, int, ID);
  COLUMN(1, int, NameKey);
  COLUMN(2, std::string_view, Icon);
  COLUMN(3, TableArray<StatType>, FusionRuneType);
  COLUMN(4, TableArray<float>, StatValues);
  COLUMN(5, TableArray<float>, StatMods);
  COLUMN(6, int, Description);
  COLUMN(7, float, PassiveStat);
  COLUMN(8, float, PassiveStatMod);
  COLUMN(9, TableArray<int>, StatKey);
  COLUMN(10, int, MaxLevel);
};

}  // namespace kestrune
