/*
 * Runs a burning orb from its growth to its return to the pool. ActivateLaser restarts the clocks,
 * and OnFrame stays idle until the growth tween has finished. From then on it starts a laser
 * routine per tick, until the lifetime is over and the orb shrinks away.
 */
#include "game/skills/objects/EnergyOrb.h"

#include "engine/tween/Tween.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"
#include "game/ui/LaserLine.h"

namespace kestrune {

REGISTER(EnergyOrb);

void EnergyOrb::ActivateLaser(Ref<Player> owner, Ref<Player> victim) {
  executor = owner;
  target = victim;
  time = tick = 0;
  Laser->SetEnable(false);
  // Must come before the new tween: a leftover shrink would still hand the orb back to the pool.
  Tween::KillOn(object);
  Tween::Scale(object, 1, 0.5f).OnDone(this, [this] { isEnabled = true; });
}

void EnergyOrb::OnFrame() {
  if (!isEnabled || !target || !executor || executor->IsDead()) return;
  time += Time::Delta();
  tick += Time::Delta();
  // With the defaults, bursts start at about 2, 4, 6, 8 and 10 s of the 11.
  if (tick > TickTime) {
    tick = 0;
    StartRoutine(LaserRoutine());
  }
  if (time < LifeTime) return;
  isEnabled = false;
  Laser->SetEnable(false);
  Tween::Scale(object, 0, 1).OnDone(this, [this] { ReturnToPool(object); });
}

Routine EnergyOrb::LaserRoutine() {
  Laser->SetEnable(true);
  for (float burnt = 0; burnt < 0.25f && target; burnt += Time::Delta()) {
    Laser->SetPositions(object->WorldPosition(), PositionOf(*target) + Vec3(0, 0.5f));
    PushAway(*target, object->WorldPosition(), 0.05f, KnockbackPower);
    co_await NextFrame{};
  }
  // The target may have gone during the burst, so it is tested again.
  if (target) Hit(*target, target->EntireHP * 0.05, executor);
  Laser->SetEnable(false);
}

}  // namespace kestrune
