/*
 * Extends the columns of GradeWeightData by a Level in column 0 and three values in columns 9 to
 * 11.
 */
#pragma once

#include "game/data/TableType.h"
#include "game/data/records/GradeWeightData.h"

namespace kestrune {

struct BoxLevelData : GradeWeightData {
  static constexpr TableType Table = TableType::BoxLevel;
  using GradeWeightData::VisitColumn;
  COLUMN(0, int, Level);
  COLUMN(9, double, Transcenedent);
  // A double counts exactly far beyond the range of int.
  COLUMN(10, double, LevelUpGold);
  COLUMN(11, int, LevelUpMinute);
};

}  // namespace kestrune
