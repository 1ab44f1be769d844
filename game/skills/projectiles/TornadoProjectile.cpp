/*
 * Moves two kinds of whirlwind and lets them push and hurt the units they touch. SetTargetPos arms
 * one by setting init, and until then OnFrame does nothing. The base kind flies to its post, waits
 * out lifeTime and returns to its executor, while the orc's kind stays put and plays "off" when
 * its time is up. Both strike through Whirl.
 */
#include "game/skills/projectiles/TornadoProjectile.h"

#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Flight.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

REGISTER(TornadoProjectile);
REGISTER(OrcWizardTornadoProjectile);

void TornadoProjectile::SetTargetPos(Ref<Player> executor, double newDamage) {
  Executor = executor;
  damage = newDamage;
  lifeTime = MaxLifeTime;
  init = true;
  // The post is worked out once, 7 units from a point 1.5 above the executor, so it does not
  // follow a moving executor.
  targetPos = PositionOf(*executor) + Vec3(0, 1.5f) + AtAngle(Degree) * 7;
}

void TornadoProjectile::OnFrame() {
  if (!Executor || !init) return;
  if (lifeTime > 0 && Distance(object->WorldPosition(), targetPos) > 0.2f) StepToward(*object, targetPos, 20);
  lifeTime -= Time::Delta();
  // The executor's position is read afresh each frame, so the way back follows a moving one.
  if (lifeTime < 0 && StepToward(*object, PositionOf(*Executor), 22) <= 1) ReturnToPool(object);
}

void TornadoProjectile::Whirl(const Collider& other, Skip skip) {
  Player* unit = TouchedUnit(other, Executor, skip);
  if (!unit) return;
  PushAway(*unit, object->WorldPosition(), 0.6f, 3);
  Hit(*unit, damage, Executor);
  ShowHit(hitEffect, *unit);
}

void OrcWizardTornadoProjectile::SetTargetPos(Ref<Player> executor, double newDamage) {
  TornadoProjectile::SetTargetPos(executor, newDamage);
  PlayOpening(FigureOf(object));
}

void OrcWizardTornadoProjectile::OnFrame() {
  if (!init) return;
  lifeTime -= Time::Delta();
  if (lifeTime >= 0) return;
  // Clearing init first keeps this branch from running again, and ends the blows while "off" still
  // plays.
  init = false;
  ReturnAfter(object, FigureOf(object).Set("off"));
}

void OrcWizardTornadoProjectile::OnTriggerEnter(Collider& other) {
  if (init) Whirl(other, Skip::Untouchable | Skip::Dead);
}

}  // namespace kestrune
