#include "game/battle/units/DamageRules.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/base/Random.h"
#include "engine/tween/Tween.h"
#include "game/battle/units/Player.h"
#include "game/data/records/CharacterData.h"

namespace kestrune::DamageRules {

float RollPercent() {
  return float(Random::Between(1, 100));
}

double PowerAgainst(const Player& victim, double damage) {
  // It takes ten hits, whoever strikes it.
  constexpr int Thief = 1020;
  if (victim.CData->ID == Thief) return std::trunc(victim.EntireHP * 0.1);
  if (!(damage > 0)) return 0;
  const double square = damage * damage;
  const double power = std::isfinite(square) ? square / (damage + victim.DEF) : damage / (1 + victim.DEF / damage);
  return power > 0 ? std::min(std::trunc(power), std::numeric_limits<double>::max()) : 0;
}

Color TakeNumberColor(Player& victim, bool isCritical) {
  constexpr Color PoisonColor{44 / 255.0f, 99 / 255.0f, 56 / 255.0f, 1};
  if (isCritical) return CriticalColor;
  return std::exchange(victim.IsPoisoned, false) ? PoisonColor : NormalColor;
}

void ShakeCrystal(Player& crystal) {
  constexpr float Shaken = 0.2f;
  if (std::exchange(crystal.crystalShake, true)) return;
  Tween::ShakePlace(crystal.object, Shaken, {0.1f, 0.1f});
  Tween::ShakeTurn(crystal.object, Shaken, 5).OnDone(&crystal, [&crystal] { crystal.crystalShake = false; });
}

}  // namespace kestrune::DamageRules
