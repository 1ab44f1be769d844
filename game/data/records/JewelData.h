/*
 * Describes a jewel: its grade, the stat it raises by a percentage and what decomposing it yields.
 */
#pragma once

#include <string_view>

#include "game/data/StatType.h"
#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct JewelData : TableData {
  static constexpr TableType Table = TableType::Jewel;
  COLUMN(0, int, ID);
  COLUMN(1, int, NameKey);
  COLUMN(2, std::string_view, Icon);
  COLUMN(3, int, Grade);
  // `enum` reaches the type that the member of the same name hides.
  COLUMN(4, enum StatType, StatType);
  COLUMN(5, float, StatPercent);
  COLUMN(6, int, DescrKey);
  COLUMN(7, int, DecomposeDia);
  COLUMN(8, int, GachaNameKey);
};

}  // namespace kestrune
