#pragma once

#include <utility>

namespace kestrune {

// The key and count of what a player gets for such a reward. Several events and offers give the same dragon or sword:
// whoever has it gets the coins that the event's shop asks for a dragon.
std::pair<int, int> PrizeFor(int rewardKey, int count);

}  // namespace kestrune
