#pragma once

#include "game/data/records/PromotionData.h"

namespace kestrune {

// The row of a rank; an empty one for a rank that the table lacks.
const PromotionData& RankRow(int rank);
int HighestRank();

}  // namespace kestrune
