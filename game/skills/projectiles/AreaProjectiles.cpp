/*
 * Carries an area effect to a point. The target setters store thrower and point, the flight runs
 * either frame by frame in Fly or as a routine, and both ways end in Land.
 */
#include "game/skills/projectiles/AreaProjectiles.h"

#include "game/skills/areas/AreaEffect.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Flight.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

REGISTER(AreaProjectile);
REGISTER(MimicProjectile);
REGISTER(SpiderWebProjectile);
REGISTER(GuildPubBossProjectile);

void AreaProjectile::AimAt(Vec3 point, Ref<Player> thrower) {
  executor = thrower;
  targetPos = point;
  SetAim(point - object->WorldPosition(), 0);
}

void AreaProjectile::Fly() {
  if (StepToward(*object, targetPos, speed) <= 0.01f) Land();
}

void AreaProjectile::Land() {
  // Without its thrower the projectile leaves no area, yet still goes back to the pool.
  if (executor) {
    AreaEffect& area = *Spawn<AreaEffect>(AOE, targetPos, 2.2f);
    area.Initialize(executor, RollAttack(*executor, DamageShare()), 5);
    area.SetAnimation();
  }
  ReturnToPool(object);
}

void MimicProjectile::SetTarget(Ref<Player> target, double, Ref<Player> thrower) {
  if (!target) return Restore();
  executor = thrower;
  // The position is copied once, so a target that walks on can escape.
  targetPos = PositionOf(*target);
}

void GuildPubBossProjectile::SetTarget(Vec3 point, Ref<Player> thrower) {
  AimAt(point, thrower);
  // Flight reads targetPos, so AimAt has to come first.
  StartRoutine(Flight());
}

Routine GuildPubBossProjectile::Flight() {
  co_await FlyInArc(object, targetPos);
  Land();
}

}  // namespace kestrune
