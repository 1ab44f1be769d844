#pragma once

#include <string_view>
#include <utility>
#include <vector>

#include "game/rules/Contents.h"
#include "game/rules/ItemData.h"

namespace kestrune {

// The rewards of a claim-all: equal keys are added up, in the order in which they were first met.
class RewardSum {
 public:
  void Add(int key, int count);
  bool IsEmpty() const { return sums.empty(); }
  // Grants each sum, and returns the lines for the reward window.
  std::vector<ItemData> Grant(Contents contents, std::string_view subContents = {}) const;

 private:
  std::vector<std::pair<int, int>> sums;
};

// Adds the item of that row of the item table; an unknown row adds nothing.
void AddItemReward(RewardSum& sum, int rewardKey, int count);

}  // namespace kestrune
