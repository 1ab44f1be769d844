/*
 * Pairs a fishing level with the number of hammers it needs.
 */
#pragma once

#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct FishingLevelData : TableData {
  static constexpr TableType Table = TableType::FishingLevel;
  COLUMN(0, int, Level);
  COLUMN(1, int, NeedHammer);
};

}  // namespace kestrune
