/*
 * Gives a floor of the lumbery its list of numbers.
 */
#pragma once

#include "game/data/TableArray.h"
#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct LumberyData : TableData {
  static constexpr TableType Table = TableType::Lumbery;
  // Blank lines in this table are not rows.
  static constexpr bool SkipsBlankLines = true;
  COLUMN(0, int, Floor);
  COLUMN(1, TableArray<int>, Array);
};

}  // namespace kestrune
