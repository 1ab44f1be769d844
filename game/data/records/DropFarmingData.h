#pragma once

#include "game/data/Item.h"
#include "game/data/TableData.h"
#include "game/data/TableType.h"
#include "game/data/Tutorial.h"

namespace kestrune {

struct DropFarmingData : TableData {
  static constexpr TableType Table = TableType::DropFarming;
  COLUMN(0, int, ID);
  COLUMN(1, Item, ItemType);
  COLUMN(2, int, Count);
  COLUMN(3, int, DropPercent);
  // Drops only once the player is past this step.
  COLUMN(4, Tutorial, tutorial);
};

}  // namespace kestrune
