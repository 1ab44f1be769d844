/*
 * Adds a Level to LetterWeightData; without the `using`, its own VisitColumn would hide the
 * inherited ones.
 */
#pragma once

#include "game/data/TableType.h"
#include "game/data/records/LetterWeightData.h"

namespace kestrune {

struct DragonSwordRuneGachaData : LetterWeightData {
  static constexpr TableType Table = TableType::DragonSwordRuneGacha;
  using LetterWeightData::VisitColumn;
  COLUMN(0, int, Level);
};

}  // namespace kestrune
