/*
 * Gives the points won and lost for a range of rank gaps, with one pair of figures for the high
 * rank and one for the low.
 */
#pragma once

#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct PVPPointData : TableData {
  static constexpr TableType Table = TableType::PVPPoint;
  COLUMN(0, int, ID);
  // Both bounds belong to the range.
  COLUMN(1, int, MaxRankGap);
  COLUMN(2, int, MinRankGap);
  COLUMN(3, int, HighRankWinPt);
  COLUMN(4, int, HighRankLosePt);
  COLUMN(5, int, LowRankWinPt);
  COLUMN(6, int, LowRankLosePt);
};

}  // namespace kestrune
