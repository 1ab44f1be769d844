/*
 * Holds a row of the table BoxOpen: an ID, a BoxLevel and a BoxOpenCount.
 */
#pragma once

#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct BoxOpenData : TableData {
  static constexpr TableType Table = TableType::BoxOpen;
  COLUMN(0, int, ID);
  COLUMN(1, int, BoxLevel);
  COLUMN(2, int, BoxOpenCount);
};

}  // namespace kestrune
