/*
 * Reads the game's clock, turns saved end times into seconds left, and writes those as text with a
 * wide or a narrow separator.
 */
#include "game/town/TownClock.h"

#include <algorithm>

#include "game/app/GameUtilities.h"
#include "game/app/Root.h"
#include "game/rules/TimeManager.h"
#include "game/state/StoredTime.h"

namespace kestrune {

std::int64_t TownClock::Now() {
  return Root::Instance()->TimeManager->NowTime;
}

std::int64_t TownClock::Until(std::string_view savedTime) {
  // With the clock at 1000, a saved 1090 gives 90 and a saved 900 gives 0.
  return std::max<std::int64_t>(ToSeconds(savedTime) - Now(), 0);
}

std::string TownClock::Spaced(std::int64_t seconds) {
  return GameUtilities::DateTime::Clock(seconds);
}

std::string TownClock::Tight(std::int64_t seconds) {
  return GameUtilities::DateTime::Clock(seconds, ":");
}

}  // namespace kestrune
