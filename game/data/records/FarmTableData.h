/*
 * Describes a farm: three lists about its stats, a goods figure, a level cap and the time its
 * levels take. The time is 64 bits wide, so multiplying it by an int level is done in 64 bits too.
 */
#pragma once

#include <cstdint>

#include "game/data/TableArray.h"
#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct FarmTableData : TableData {
  static constexpr TableType Table = TableType::Farm;
  COLUMN(0, int, ID);
  COLUMN(1, TableArray<int>, StatBase);
  COLUMN(2, TableArray<int>, StatMod);
  COLUMN(3, int, GoodsMod);
  COLUMN(4, int, MaxLevel);
  // Seconds per level.
  COLUMN(5, std::int64_t, LevelUpTimeMod);
  COLUMN(6, TableArray<int>, StatKey);
};

}  // namespace kestrune
