/*
 * Describes a catch: its picture, its size and the item that goes with it, with a modifier.
 */
#pragma once

#include <string_view>

#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct FishingData : TableData {
  static constexpr TableType Table = TableType::Fishing;
  COLUMN(0, int, ID);
  COLUMN(1, std::string_view, Icon);
  COLUMN(2, int, ItemKey);
  COLUMN(3, int, ItemMOD);
  COLUMN(4, int, Size);
};

}  // namespace kestrune
