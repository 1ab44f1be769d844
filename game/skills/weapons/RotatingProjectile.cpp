/*
 * Carries an object around its executor and hurts the units it enters. SetRotateExecutor supplies
 * the executor, the damage and the starting angle, and OnFrame does nothing before that. The place
 * is worked out from the executor each frame, so the circle moves along with it.
 */
#include "game/skills/weapons/RotatingProjectile.h"

#include "engine/draw/Trail.h"
#include "engine/tween/Tween.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

REGISTER(RotatingProjectile);

void RotatingProjectile::SetRotateExecutor(Ref<Player> executor, double newDamage, float startDegree) {
  Executor = executor;
  damage = newDamage;
  degree = startDegree;
}

void RotatingProjectile::OnFrame() {
  if (!Executor) return;
  object->SetWorldPosition(PositionOf(*Executor) + Vec3(0, 1.5f) + AtAngle(degree) * 4);
  // At the default speed of 120, a full circle takes 3 seconds.
  degree += Time::Delta() * Speed;
  // The field itself is the countdown and is not refilled here, so one object serves for one run.
  MaxLifeTime -= Time::Delta();
  if (MaxLifeTime < 0 || Executor->IsDead() || !Executor->object->IsShown()) object->Destroy();
}

void RotatingProjectile::OnTriggerEnter(Collider& other) {
  Player* unit = TouchedUnit(other, Executor, Skip::Followers | Skip::Invincible | Skip::OwnSide);
  if (!unit) return;
  Hit(*unit, damage, Executor);
  ShowHit(hitEffect, *unit);
  Tween::ShakePlace(AnimObj, 0.5f, {1, 1});
  if (trailRenderer) trailRenderer->Clear();
}

}  // namespace kestrune
