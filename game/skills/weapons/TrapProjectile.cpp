/*
 * Runs a trap that hurts units and pushes them out until its time is up or its executor dies.
 * SetExecutor arms it, shows the blinking area and starts the sound, and the countdown does not
 * run before that.
 */
#include "game/skills/weapons/TrapProjectile.h"

#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

REGISTER(TrapProjectile);

namespace {

// As a routine it can wait a tenth of a second after each sound without holding up SetExecutor.
Routine Clatter() {
  for (int i = 0; i < 3; ++i) {
    PlaySound("057_weapon");
    co_await Seconds{0.1f};
  }
}

}  // namespace

void TrapProjectile::SetExecutor(Ref<Player> executor, double newDamage) {
  Executor = executor;
  damage = newDamage;
  Area->Show();
  FigureOf(Area).Set("area_blink", true);
  StartRoutine(Clatter());
}

void TrapProjectile::OnFrame() {
  if (!Executor) return;
  lifeTime -= Time::Delta();
  // The countdown is not refilled here, so the object is destroyed rather than pooled.
  if (lifeTime < 0 || Executor->IsDead()) object->Destroy();
}

void TrapProjectile::OnTriggerStay(Collider& other) {
  Player* unit = TouchedUnit(other, Executor, Skip::Followers | Skip::Invincible | Skip::OwnSide);
  if (!unit) return;
  // Who stands on the very centre must be pushed out too.
  PushAway(*unit, object->WorldPosition(), 0.4f, 2, {1, 0});
  Hit(*unit, damage, Executor);
  ShowHit(hitEffect, *unit);
}

}  // namespace kestrune
