/*
 * Moves a pulling field and times its damage. Each frame of Fly advances the flight, draws victims
 * to the centre and hurts them when a tick is due; the end of life starts the closing animation,
 * whose completion sets off Blast.
 */
#include "game/skills/projectiles/BlackholeProjectile.h"

#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

REGISTER(BlackholeProjectile);

namespace {

constexpr Skip Unpullable = Skip::Unhurtable | Skip::Immovable | Skip::Casting | Skip::OtherSections;

}  // namespace

void BlackholeProjectile::SetDir(Ref<Player> executor, double newDamage, Vec3 targetPos, float addAngle) {
  Anim->Set("idle", true);
  Executor = executor;
  damage = newDamage;
  AimSideways(*executor, targetPos, addAngle);
  lifeTime = 0;
}

void BlackholeProjectile::Fly() {
  if (!Executor) return ReturnToPool(object);
  // Holds the hole still while it closes, and keeps the closing animation from being started
  // again.
  if (lifeTime >= maxLifeTime) return;
  Projectile::Fly();
  dmgTickTime += Time::Delta();
  lifeTime += Time::Delta();
  // The pull works in every frame, the damage only about five times a second at 0.2 s.
  const bool hurts = dmgTickTime >= DamageTick;
  if (hurts) dmgTickTime = 0;
  const Vec3 center = object->WorldPosition();
  for (Player& unit : VictimsInCircle(*Executor, center, Radius, Unpullable)) {
    unit.StepTo(center, unit.MoveSpeed * PullPower);
    if (hurts) Hurt(unit, damage);
  }
  if (lifeTime >= maxLifeTime) Anim->Set("off").OnComplete(this, [this] { Blast(); });
}

void BlackholeProjectile::Blast() {
  if (Executor)
    for (Player& unit : VictimsInCircle(*Executor, object->WorldPosition(), Radius, Unpullable)) Hurt(unit, damage * 2);
  ReturnToPool(object);
}

}  // namespace kestrune
