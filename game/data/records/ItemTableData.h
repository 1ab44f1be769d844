/*
 * Gives an item id its kind, its pictures and the keys of its texts.
 */
#pragma once

#include <string_view>

#include "game/data/Item.h"
#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct ItemTableData : TableData {
  static constexpr TableType Table = TableType::ItemTable;
  COLUMN(0, int, ID);
  COLUMN(1, Item, ItemType);
  // The views in this record own no text; the characters must outlive it.
  COLUMN(2, std::string_view, Icon);
  COLUMN(3, int, NameKey);
  COLUMN(4, std::string_view, AddFunction);
  COLUMN(5, std::string_view, BGIcon);
  COLUMN(6, int, DescrKey);
};

}  // namespace kestrune
