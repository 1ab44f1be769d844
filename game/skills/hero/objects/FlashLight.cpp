/*
 * Keeps one timer for each unit in the beam and hits the unit whenever its timer is due. The
 * trigger calls add and remove timers, and OnFrame works through them, dropping units that are no
 * longer alive. Init empties the list and the clock, so an object can be used again.
 */
#include "game/skills/hero/objects/FlashLight.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

REGISTER(FlashLight);

void FlashLight::Init(Ref<Player> executor, double newDamage) {
  Executor = executor;
  damage = newDamage;
  time = 0;
  damageTimers.clear();
}

void FlashLight::OnFrame() {
  if (!Executor) return;
  if (Executor->IsDead()) return ReturnToPool(object);
  // The clock stops once it has passed LifeTime, so the closing animation is started a single
  // time. The timers below run on until the object is returned.
  if (time <= LifeTime) {
    time += Time::Delta();
    if (time > LifeTime) ReturnAfter(object, Anim->Set("off"));
  }
  std::erase_if(damageTimers, [](const Timer& timer) { return !timer.unit.Alive(); });
  // By index, since a hit may take a unit out of the beam.
  for (std::size_t i = 0; i < damageTimers.size(); ++i) {
    Player* unit = damageTimers[i].unit.Alive();
    if (!unit || Time::Now() - damageTimers[i].since < DamageTick) continue;
    // Stamped before the hit, because Burn may shrink the list, and index i could then belong to
    // another unit.
    damageTimers[i].since = Time::Now();
    Burn(*unit);
  }
}

void FlashLight::Burn(Player& unit) const {
  // One random number serves both axes, so effects spread along a diagonal: 0.2 gives an offset of
  // (0.2, 0.7).
  const float aside = Random::Between(-0.4f, 0.4f);
  ShowEffect(HitFx, PositionOf(unit) + Vec3(aside, 0.5f + aside));
  Hit(unit, damage, Executor);
  unit.AddKnockBack(PositionOf(unit) - object->WorldPosition(), 0.25f, 1);
}

void FlashLight::OnTriggerStay(Collider& other) {
  constexpr float WarmUp = 0.1f;
  // Checked while the unit stays and not on entry, so one that stood there during the warm-up is
  // still picked up afterwards.
  Player* unit = time >= WarmUp ? TouchedUnit(other, Executor, Skip::Unhurtable) : nullptr;
  if (unit && std::ranges::none_of(damageTimers, [unit](const Timer& timer) { return timer.unit == *unit; }))
    damageTimers.push_back({*unit, Time::Now()});
}

void FlashLight::OnTriggerExit(Collider& other) {
  if (const Ref<Player> unit = other.Get<Player>())
    std::erase_if(damageTimers, [&](const Timer& timer) { return timer.unit == *unit; });
}

}  // namespace kestrune
