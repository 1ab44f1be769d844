#pragma once

#include <vector>

#include "game/rules/ItemData.h"

namespace kestrune {

struct FishingData;

// What the fish of one cast have paid.
struct FishingCatch {
  // Draws a row for each fish by its type, and grants its item and its hammers.
  static FishingCatch Grant(const std::vector<int>& fishTypes);

  // A fish whose type has no row pays nothing and is not listed.
  std::vector<const FishingData*> rows;
  // The sums for the reward window.
  std::vector<ItemData> rewards;
};

// The item that such a fish carries; null for an unknown one.
const struct ItemTableData* RewardItemOf(const FishingData& fish);

}  // namespace kestrune
