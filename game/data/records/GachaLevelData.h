/*
 * Gives a gacha level its eight grade weights: the level is column 0, the weights are the
 * inherited columns 1 to 8.
 */
#pragma once

#include "game/data/TableType.h"
#include "game/data/records/GradeWeightData.h"

namespace kestrune {

struct GachaLevelData : GradeWeightData {
  static constexpr TableType Table = TableType::GachaLevel;
  using GradeWeightData::VisitColumn;
  COLUMN(0, int, Level);
};

}  // namespace kestrune
