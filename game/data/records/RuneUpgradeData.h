/*
 * Gives a rune grade the amount that decomposing yields and the cost of enhancing.
 */
#pragma once

#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct RuneUpgradeData : TableData {
  static constexpr TableType Table = TableType::RuneUpgrade;
  COLUMN(0, int, Grade);
  COLUMN(1, int, DecomposAmount);
  COLUMN(2, int, EnhanceCost);
};

}  // namespace kestrune
