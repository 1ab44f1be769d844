#pragma once

#include <vector>

#include "engine/base/Decimal.h"

namespace kestrune {

// Events come back. When the one of now ends later than the one that the player last took part in, it is a new one, and
// the player's progress in it starts anew.
struct EventRollovers {
  // All of them, once the present events have been chosen.
  static void AtLogin();

  // Spending was once counted in multiples of the first product's price.
  static void ConvertSpendPoints(Decimal price);
  static void SpendEvent();
  static void TotalSpend();
  static void Roulette();

  // What was reached and not taken yet.
  static std::vector<const struct TotalSpendRewardData*> OpenSpendRewards();
  static std::vector<const struct RouletteGaugeData*> OpenGaugeRewards();
};

}  // namespace kestrune
