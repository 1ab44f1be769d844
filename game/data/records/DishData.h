/*
 * Describes a dish by its grade, its texts and the stat it affects.
 */
#pragma once

#include <string_view>

#include "game/data/StatType.h"
#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct DishData : TableData {
  static constexpr TableType Table = TableType::Dish;
  COLUMN(0, int, ID);
  // Tells which stat is meant; the amount stands apart from it in column 7.
  COLUMN(1, enum StatType, StatType);
  COLUMN(2, std::string_view, Icon);
  COLUMN(3, int, Grade);
  COLUMN(4, int, NameKey);
  COLUMN(5, int, ConditionLevel);
  COLUMN(6, int, DecomposeItem);
  COLUMN(7, float, Stat);
  COLUMN(8, int, DescrKey);
  COLUMN(9, int, DescrKey2);
};

}  // namespace kestrune
