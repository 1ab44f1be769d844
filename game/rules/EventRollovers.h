#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/Decimal.h"

namespace kestrune {

// Events come back. When the present one ends later than the one that the player last took part in, it is a new one,
// and the player's progress in it starts anew.
struct EventRollovers {
  // The festival and the purchase rewards close so many seconds before their event ends: the player may not start what
  // the end would cut off.
  static constexpr std::int64_t ClosedBeforeEnd = 600;

  // Checks all events. To be called once the present ones have been chosen.
  static void AtLogin();

  // Turns the spend points of older saves, which are multiples of the first product's price, into money.
  static void ConvertSpendPoints(Decimal price);
  static void SpendEvent();
  static void TotalSpend();
  static void Roulette();

  // What was reached and not taken yet.
  static std::vector<const struct TotalSpendRewardData*> OpenSpendRewards();
  static std::vector<const struct RouletteGaugeData*> OpenGaugeRewards();
};

}  // namespace kestrune
