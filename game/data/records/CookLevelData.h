/*
 * Gives a cooking Level its Exp and one whole number for each of five grades, Common to Superior.
 */
#pragma once

#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct CookLevelData : TableData {
  static constexpr TableType Table = TableType::CookLevel;
  COLUMN(0, int, Level);
  COLUMN(1, int, Exp);
  COLUMN(2, int, Common);
  COLUMN(3, int, Magic);
  COLUMN(4, int, Fine);
  COLUMN(5, int, Rare);
  COLUMN(6, int, Superior);
};

}  // namespace kestrune
