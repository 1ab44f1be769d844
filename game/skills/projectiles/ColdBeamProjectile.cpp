/*
 * Handles a freezing projectile's touch: freeze, hit effect, then an optional knockback before it
 * returns to the pool.
 */
#include "game/skills/projectiles/ColdBeamProjectile.h"

#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

REGISTER(ColdBeamProjectile);

void ColdBeamProjectile::OnTriggerEnter(Collider& other) {
  Player* unit = TouchedUnit(other, Executor, Skip::Untouchable | Skip::OutsideSection);
  if (!unit || unit->IsFreeze) return;
  FreezeWithEffect(FreezeEffect, *unit, FreezeTime, damage, Executor);
  kestrune::ShowHit(hitEffect, *unit);
  // A beam with this flag flies on and never knocks back.
  if (activeOnCollision) return;
  // The push starts from the executor, so that has to be alive.
  if (isKnockback && !Executor->IsDead()) PushAway(*unit, PositionOf(*Executor), 0.5f, 5, FacingOf(*Executor));
  ReturnToPool(object);
}

}  // namespace kestrune
