#pragma once

#include "game/ui/TimedUpgrade.h"

namespace kestrune {

// The level of the fishing spot, which multiplies what every fish carries.
namespace FishingSpot {

inline TimedUpgrade Upgrade() {
  return TimedUpgrade(AccerateTimeType::FishingLevel);
}
// Stays true when the time is up, until CompleteDueUpgrade.
inline bool IsUpgrading() {
  return Upgrade().End() > 0;
}

int HighestLevel();
bool IsAtHighestLevel();
// The hammers for the next level.
int Price();
// Pays, and starts a wait of an hour for each level; false when the hammers are too few.
bool StartUpgrade();
// True when it has raised the level.
bool CompleteDueUpgrade();

}  // namespace FishingSpot

}  // namespace kestrune
