#pragma once

#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct RouletteData : TableData {
  static constexpr TableType Table = TableType::Roulette;
  COLUMN(0, int, ID);
  COLUMN(1, int, ItemKey);
  COLUMN(2, int, CountValue);

  // No column fills it: the board shows the item's own icon.
  std::string_view Icon;
};

}  // namespace kestrune
