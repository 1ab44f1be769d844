#include "game/battle/units/DamageRules.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/base/Random.h"
#include "engine/tween/Tween.h"
#include "game/app/Root.h"
#include "game/battle/units/Player.h"
#include "game/data/CharacterId.h"
#include "game/data/records/CharacterData.h"

namespace kestrune::DamageRules {

float RollPercent() {
  return float(Random::Between(1, 100));
}

double Critical(const Player& victim, const Ref<Player>& attacker, double damage) {
  const double share = (attacker ? attacker->CRIDmg : victim.CRIDmg) * 0.01;
  if (victim.IsHero || victim.IsDragon) return damage * share;
  return damage * (share + 1) + damage * Root::Instance()->DefaultCriDmg * 0.01;
}

double BossFactor(const Player& hero) {
  return (hero.GetDishBuff(StatType::BOSSDMG) + hero.BossDmgBuff + Root::Instance()->GetBonusBossDamagePercent()) *
             0.01 +
         1;
}

double PowerAgainst(const Player& victim, double damage) {
  // A thief falls after ten hits, whoever strikes it.
  if (victim.CData->ID == CharacterId::Thief) return std::trunc(victim.EntireHP * 0.1);
  if (!(damage > 0)) return 0;
  const double square = damage * damage;
  const double power = std::isfinite(square) ? square / (damage + victim.DEF) : damage / (1 + victim.DEF / damage);
  return power > 0 ? std::min(std::trunc(power), std::numeric_limits<double>::max()) : 0;
}

double InArena(const Player& victim, double power) {
  constexpr double Share = 0.6;
  power = std::trunc(power * Share);
  return victim.IsDragon ? std::trunc(power * Share) : power;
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
