#pragma once

#include <string_view>

#include "game/data/CustomizeType.h"
#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct CustomizeData : TableData {
  static constexpr TableType Table = TableType::Customize;
  // Older files lack the column CoversCrown.
  static constexpr int NeededCells = 14;
  COLUMN(0, int, ID);
  COLUMN(1, CustomizeType, Type);
  COLUMN(2, std::string_view, IconName);
  COLUMN(3, std::string_view, SpriteName);
  COLUMN(4, bool, InitialProvide);
  // -1: in no set.
  COLUMN(5, int, SetID);
  COLUMN(6, int, Price);
  COLUMN(7, int, NameKey);
  COLUMN(8, float, BonusATK);
  COLUMN(9, float, BonusHP);
  COLUMN(10, float, BonusDEF);
  COLUMN(11, bool, IsSkin);
  COLUMN(12, bool, IsStoreItem);
  COLUMN(13, int, SortNumber);
  // A hat with no room for hair that stands up.
  COLUMN(14, bool, CoversCrown);
};

}  // namespace kestrune
