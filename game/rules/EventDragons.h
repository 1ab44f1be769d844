#pragma once

namespace kestrune {

// Several events and offers give the same dragon. Whoever has it gets the coins that the event's shop asks for one; 0
// where the reward key is no dragon of an event, or the player lacks it.
int CoinsForOwnedDragon(int rewardKey);

}  // namespace kestrune
