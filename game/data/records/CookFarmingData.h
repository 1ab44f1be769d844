/*
 * Holds a row of the table CookFarming: an icon, a name and the numbers for dropping and using it.
 */
#pragma once

#include <string_view>

#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct CookFarmingData : TableData {
  static constexpr TableType Table = TableType::CookFarming;
  COLUMN(0, int, ID);
  COLUMN(1, std::string_view, Icon);
  COLUMN(2, int, Count);
  // An int, so it cannot hold fractions.
  COLUMN(3, int, DropPercent);
  COLUMN(4, int, MaxCount);
  COLUMN(5, int, NameKey);
  COLUMN(6, int, UseCount);
};

}  // namespace kestrune
