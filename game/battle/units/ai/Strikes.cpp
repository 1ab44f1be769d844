#include "game/battle/units/ai/Strikes.h"

#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "game/app/Root.h"
#include "game/app/loaders/AttackFxLoader.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/units/Effects.h"
#include "game/data/records/CharacterResourceData.h"

namespace kestrune::ai {

double RollDamage(const Player& unit) {
  return Random::Between(unit.MinAtkPower, unit.MaxAtkPower);
}

void Hit(Player& victim, Player& unit, bool playSfx) {
  victim.AddDamage(RollDamage(unit), unit.CRI, &unit, playSfx, false);
}

void Blow::Push(Player& victim, const Player& unit) const {
  victim.AddKnockBack(unit.PushDirection(unit.object->WorldPosition(), victim), pushTime, pushPower);
}

void Blow::Strike(Player& victim, Player& unit, bool playSfx) const {
  if (pushes) Push(victim, unit);
  if (stuns) victim.AddStun(stunTime, 100);
  if (hitFx) HangEffect(hitFx, victim.object, {0, 0.5f});
  Hit(victim, unit, playSfx);
}

void Blow::StrikeAround(Player& unit, bool playSfx, Player* reached) const {
  int struck = 0;
  for (Collider& found : Physics::InCircle(unit.object->WorldPosition(), unit.AttackRange)) {
    Player* victim = found.Get<Player>().Get();
    if (!victim || !unit.CanStrike(*victim)) continue;
    if (victim == reached) reached = nullptr;
    Strike(*victim, unit, playSfx);
    if (++struck == unit.MaxAttack) return;
  }
  if (reached && unit.CanStrike(*reached)) Strike(*reached, unit, playSfx);
}

Ref<Template> AttackFxOf(const Player& unit) {
  return unit.RData ? Root::Instance()->AttackFxLoader->GetAttackFx(unit.RData->AttackFxID) : nullptr;
}

void ShowAttackFx(Player& unit, Ref<Template> fx) {
  if (fx) unit.AttackEffect = HangEffect(fx, unit.object);
}

void EndAttackFx(Player& unit) {
  // It may have gone back to the pool with its unit, and be another's by now.
  const Ref<Object> effect = std::exchange(unit.AttackEffect, nullptr);
  if (effect && effect->Parent() == unit.object) PoolManager::Instance()->Restore(effect);
}

}  // namespace kestrune::ai
