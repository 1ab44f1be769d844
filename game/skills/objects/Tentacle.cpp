/*
 * Drives a stationary arm that strikes units entering its trigger. Init arms it, OnFrame runs the
 * pause and the lifetime, and a touch starts an attack animation whose event deals the damage in
 * Lash. The closing animation ends in the pool.
 */
#include "game/skills/objects/Tentacle.h"

#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Flight.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

REGISTER(Tentacle);

void Tentacle::OnCreate() {
  skeletonAnim = &FigureOf(object);
}

void Tentacle::Init(Ref<Player> executor, double newDamage) {
  Executor = executor;
  damage = newDamage;
  destroy = false;
  // Starts with the pause already served, so the first unit to enter is lashed at once.
  attackDelay = WaitForAttack;
  PlayOpening(*skeletonAnim);
}

void Tentacle::OnFrame() {
  attackDelay += Time::Delta();
  maxLifeTime -= Time::Delta();
  if (maxLifeTime < 0 || !Executor || Executor->IsDead()) Destroy();
}

void Tentacle::Destroy() {
  // OnFrame calls this in every frame once the time is up; the flag lets only the first call start
  // the closing animation.
  if (!std::exchange(destroy, true)) ReturnAfter(object, skeletonAnim->Set("off"));
}

void Tentacle::OnTriggerEnter(Collider& other) {
  Player* unit = TouchedUnit(other, Executor, Skip::Untouchable);
  if (unit && attackDelay >= WaitForAttack) Attack(*unit);
}

void Tentacle::Attack(Player& target) {
  // A lash would replace the closing animation, and the tentacle would stand for ever.
  if (destroy) return;
  attackDelay = 0;
  LookAtTargetPos(PositionOf(target));
  skeletonAnim->Set("attack").OnEvent(this, [this, victim = SameUnit(target)] { Lash(victim); });
  skeletonAnim->Queue("idle", true);
}

void Tentacle::LookAtTargetPos(Vec3 position) {
  MirrorToward(*object, position);
}

void Tentacle::Lash(const SameUnit& target) {
  Player* victim = target.Alive();
  // The victim may have died or walked off between the start of the animation and its event.
  if (!victim || Distance(object->WorldPosition(), PositionOf(*victim)) >= 4) return;
  Hit(*victim, damage, Executor);
  ShowHit(HitFx, *victim);
  if (Executor && !Executor->IsDead()) PushAway(*victim, object->WorldPosition(), 0.35f, 3.8f, FacingOf(*Executor));
}

}  // namespace kestrune
