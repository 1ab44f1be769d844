/*
 * Flies a wave sideways, drops crack effects at intervals and pushes the units it overlaps. SetDir
 * aims it and starts its lifetime, and Fly moves it through the base class before counting towards
 * the next crack. SetNoneAnim turns off the figure and the cracks, but not the pushing.
 */
#include "game/skills/projectiles/WarriorProjectile.h"

#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

REGISTER(WarriorProjectile);

void WarriorProjectile::SetDir(Ref<Player> executor, double newDamage, Vec3 targetPos, float addAngle) {
  Executor = executor;
  damage = newDamage;
  AimSideways(*executor, targetPos, addAngle);
  StartLifeTime();
}

void WarriorProjectile::SetNoneAnim(bool none) {
  noneAnim = none;
  Anim->SetShown(!none);
}

void WarriorProjectile::Fly() {
  Projectile::Fly();
  if (noneAnim) return;
  interval += Time::Delta();
  if (interval < SpawnInterval) return;
  // Restarting from zero allows at most one crack a frame. With an interval of 0.1 and frames of
  // 0.04 seconds, a crack comes every third frame, 0.12 seconds apart.
  interval = 0;
  const Ref<Object> crack = ShowEffect(CrackFx, object->WorldPosition(), 1.4f);
  FigureOf(crack).Set("on");
  ReturnAfter(crack, 1.5f);
}

void WarriorProjectile::OnTriggerStay(Collider& other) {
  if (Player* unit = TouchedUnit(other, Executor, Skip::Untouchable | Skip::Bosses)) Push(*unit, PositionOf(*Executor));
}

}  // namespace kestrune
