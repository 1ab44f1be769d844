/*
 * Gives a farm level the experience and the goods that go with levelling up.
 */
#pragma once

#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct FarmLevelData : TableData {
  static constexpr TableType Table = TableType::FarmLevel;
  COLUMN(0, int, Level);
  COLUMN(1, int, LevelUpExp);
  COLUMN(2, int, LevelUpGoods);
};

}  // namespace kestrune
