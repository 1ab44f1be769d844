#pragma once

#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct DragonSwordStatData : TableData {
  static constexpr TableType Table = TableType::DragonSwordStat;
  COLUMN(0, int, Type);
  COLUMN(1, int, BaseStat);
  COLUMN(2, int, StatMod);
};

}  // namespace kestrune
