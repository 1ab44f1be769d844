#pragma once

namespace kestrune {

struct PromotionData;

// Whether the player meets a mission of a rank; false for one that the rank does not have.
bool IsMissionMet(const PromotionData& rank, int mission);

}  // namespace kestrune
