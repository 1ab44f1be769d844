#include "game/skills/projectiles/DragonReaperProjectile.h"

#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

REGISTER(DragonReaperProjectile);

// Resets the speed to the template's: a bullet of the turret's third pattern may have ended its last flight at 0.
void DragonReaperProjectile::OnShow() {
  templateSpeed = speed = templateSpeed.value_or(speed);
  onRestoreAction = {};
}

void DragonReaperProjectile::Restore() {
  Projectile::Restore();
  onRestoreAction.Run();
}

void DragonReaperProjectile::OnTriggerEnter(Collider& other) {
  Player* unit = TouchedUnit(other, Executor, Skip::Untouchable);
  if (!unit || MoveType == ProjectileType::Homing) return;
  Hurt(*unit, damage);
  kestrune::ShowHit(hitEffect, *unit);
  if (activeOnCollision) return;
  Push(*unit, PositionOf(*Executor));
  Restore();
}

}  // namespace kestrune
