/*
 * Describes a reward of the roulette gauge: an item, its count and the mark it belongs to.
 */
#pragma once

#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct RouletteGaugeData : TableData {
  static constexpr TableType Table = TableType::RouletteGauge;
  COLUMN(0, int, ID);
  COLUMN(1, int, ItemKey);
  COLUMN(2, int, Count);
  COLUMN(3, int, Destination);
};

}  // namespace kestrune
