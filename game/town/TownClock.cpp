#include "game/town/TownClock.h"

#include <algorithm>

#include "engine/base/TextFormat.h"
#include "game/app/Root.h"
#include "game/rules/TimeManager.h"
#include "game/state/StoredTime.h"

namespace kestrune {

std::int64_t TownClock::Now() {
  return Root::Instance()->TimeManager->NowTime;
}

std::int64_t TownClock::Until(std::string_view savedTime) {
  return std::max<std::int64_t>(ToSeconds(savedTime) - Now(), 0);
}

std::string TownClock::Spaced(std::int64_t seconds) {
  return FormatText("{0:D2} : {1:D2} : {2:D2}", seconds / 3600, seconds / 60 % 60, seconds % 60);
}

std::string TownClock::Tight(std::int64_t seconds) {
  return FormatText("{0:D2}:{1:D2}:{2:D2}", seconds / 3600, seconds / 60 % 60, seconds % 60);
}

}  // namespace kestrune
