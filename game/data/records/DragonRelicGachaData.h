/*
 * Adds a Level in column 0 to the columns inherited from LetterWeightData.
 */
#pragma once

#include "game/data/TableType.h"
#include "game/data/records/LetterWeightData.h"

namespace kestrune {

struct DragonRelicGachaData : LetterWeightData {
  static constexpr TableType Table = TableType::DragonRelicGacha;
  using LetterWeightData::VisitColumn;
  COLUMN(0, int, Level);
};

}  // namespace kestrune
