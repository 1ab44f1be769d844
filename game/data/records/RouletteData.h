#pragma once

#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct RouletteData : TableData {
  static constexpr TableType Table = TableType::Roulette;
  COLUMN(0, int, ID);
  COLUMN(1, int, ItemKey);
  COLUMN(2, int, CountValue);
};

}  // namespace kestrune
