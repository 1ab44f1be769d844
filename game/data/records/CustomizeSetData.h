/*
 * Joins seven parts, Weapon to Hair, into a set with a name and an icon. The parts keep the order
 * of ClassCostumeData, but start at column 1 instead of 2.
 */
#pragma once

#include <string_view>

#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct CustomizeSetData : TableData {
  static constexpr TableType Table = TableType::CustomizeSet;
  COLUMN(0, int, ID);
  COLUMN(1, int, Weapon);
  COLUMN(2, int, Sheild);
  COLUMN(3, int, Head);
  COLUMN(4, int, Neck);
  COLUMN(5, int, Armor);
  COLUMN(6, int, Face);
  COLUMN(7, int, Hair);
  COLUMN(8, int, NameKey);
  COLUMN(9, std::string_view, Icon);
};

}  // namespace kestrune
