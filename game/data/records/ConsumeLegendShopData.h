/*
 * Holds the ItemKey, Count, Icon and PriceVal of a row in ConsumeLegendShop, beside a Limit that
 * stays out of the file.
 */
#pragma once

#include <string_view>

#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct ConsumeLegendShopData : TableData {
  static constexpr TableType Table = TableType::ConsumeLegendShop;
  COLUMN(0, int, ID);
  COLUMN(1, int, ItemKey);
  COLUMN(2, int, Count);
  COLUMN(3, std::string_view, Icon);
  COLUMN(4, int, PriceVal);

  // No column fills it.
  int Limit = 0;
};

}  // namespace kestrune
