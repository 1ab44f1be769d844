/*
 * One row gives a dungeon level and the levels of its enemies in five cells.
 */
#pragma once

#include <array>

#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct DungeonLevelData : TableData {
  static constexpr TableType Table = TableType::DungeonLevel;
  COLUMN(0, int, DungeonLv);
  using FiveCells = std::array<int, 5>;
  // The alias keeps the comma of `std::array<int, 5>` out of the macro's argument list, where it
  // would split the type in two.
  COLUMN(1, FiveCells, EnemyLevel);
};

}  // namespace kestrune
