#pragma once

namespace kestrune {

// Events come back. When the one of now ends later than the one that the player last took part in, it is a new one, and
// the player's progress in it starts anew.
struct EventRollovers {
  static void SpendEvent();
  static void TotalSpend();
  static void Roulette();
};

}  // namespace kestrune
