/*
 * Moves a pooled fireball through two phases, told apart by onAttack: an orbit around its wizard,
 * then a straight flight. SetTarget must come first, as OnFrame puts the fireball away when either
 * of the two units is not alive.
 */
#include "game/skills/enemy/orc/OrcWizardChasingFire.h"

#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

REGISTER(OrcWizardChasingFire);

void OrcWizardChasingFire::SetTarget(Player& wizard, Ref<Player> victim, double newDamage, float startDegree) {
  executor = wizard;
  target = victim;
  damage = newDamage;
  degree = startDegree;
  // A pooled object may still hold the values of its last flight, so both are reset.
  lifeTime = 0;
  onAttack = false;
}

Routine OrcWizardChasingFire::ShootRoutine(float time) {
  co_await Seconds{time};
  Shoot();
}

void OrcWizardChasingFire::Shoot() {
  if (!target.Alive()) return Deactivate();
  onAttack = true;
  // The direction is taken once, so the target can sidestep.
  dir = Direction(object->WorldPosition(), PositionOf(*target.Get()));
  object->SetWorldTurn(AngleOf(dir));
}

void OrcWizardChasingFire::Deactivate() {
  executor = target = {};
  ReturnToPool(object);
}

void OrcWizardChasingFire::OnFrame() {
  if (!executor.Alive() || !target.Alive()) return Deactivate();
  if (!onAttack) {
    object->SetWorldPosition(PositionOf(*executor.Get()) + Vec3(0, 1.5f) + AtAngle(degree) * 4);
    object->SetWorldTurn(degree + 90);
    // At the default 120 degrees a second, a full circle takes 3 seconds.
    degree += Time::Delta() * RotateSpeed;
    return;
  }
  object->SetWorldPosition(object->WorldPosition() + dir * MoveSpeed * Time::Delta());
  lifeTime += Time::Delta();
  // By default, 10 units a second for 5 seconds give a reach of about 50.
  if (lifeTime >= MaxLifeTime) Deactivate();
}

void OrcWizardChasingFire::OnTriggerEnter(Collider& other) {
  Player* unit = TouchedUnit(other, executor.Get(), Skip::Unhurtable | Skip::Dragons);
  if (!unit) return;
  // A hit does not end the flight, and onAttack is not asked, so the fireball also burns what it
  // touches while circling.
  Hit(*unit, damage, *executor.Get());
  if (HitFx) ShowEffect(HitFx, PositionOf(*unit) + Vec3(0, 1));
}

}  // namespace kestrune
