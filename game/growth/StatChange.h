#pragma once

#include <cstdint>

namespace kestrune {

// Brings everything up to date that follows the hero's stats: the combat power on the main screen and in the open
// growth window, the dots of their buttons, and hero and dragon in a running battle.
void RefreshHeroStats();

// Made before a change of the hero's stats, and announced after it:
//
//   const StatChange change;
//   SaveManager::SetListIdx(...);
//   change.Announce();
class StatChange {
 public:
  StatChange();

  // RefreshHeroStats, and the banner with the combat power before and after when the two differ. Returns the new power.
  std::int64_t Announce() const;
  // The same, with the banner also when the two are equal.
  void AnnounceAlways() const;

  const std::int64_t Before;
};

}  // namespace kestrune
