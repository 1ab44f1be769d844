#pragma once

#include <string_view>

#include "game/data/TableData.h"

namespace kestrune {

// What the shops that sell for one of the game's currencies have in common.
struct ShopOfferData : TableData {
  COLUMN(0, int, ID);
  COLUMN(1, int, NameKey);
  COLUMN(2, std::string_view, Icon);
  COLUMN(3, int, Count);
  COLUMN(4, int, ItemKey);
  COLUMN(5, int, Price);
  COLUMN(6, int, Limit);
};

}  // namespace kestrune
