/*
 * Carries a herd in a straight line across the field and tosses up those who touch it, until its
 * time is over. Init reads the leader's place and facing once, so the course stays the same when
 * the leader turns or moves later.
 */
#include "game/skills/hero/objects/MammothArmy.h"

#include "engine/base/Random.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Tossing.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

REGISTER(MammothArmy);

void MammothArmy::Init(Ref<Player> executor, double newDamage) {
  Executor = executor;
  damage = newDamage;
  time = 0;
  const Player& leader = executor->FollowTarget ? *executor->FollowTarget : *executor;
  direction = FacingOf(leader);
  object->SetWorldPosition(PositionOf(leader) - direction * Dist);
  // A negative x mirrors the herd when it runs left.
  object->SetLocalScale({direction.x, 1, 1});
}

void MammothArmy::OnFrame() {
  object->SetWorldPosition(object->WorldPosition() + direction * Speed * Time::Delta());
  time += Time::Delta();
  if (time < MaxLifeTime) return;
  for (const Ref<Object>& mammoth : Units) ShowPuff(mammoth->WorldPosition());
  ReturnToPool(object);
}

void MammothArmy::OnTriggerEnter(Collider& other) {
  Player* unit = TouchedUnit(other, Executor, Skip::Unhurtable);
  if (!unit) return;
  Hit(*unit, damage, Executor);
  ShowHit(HitFx, *unit, 0);
  // With an AirbonePow of 3.2 the toss varies between 2.56 and 3.84.
  KnockIntoTheAir(*unit, AirbonePow * Random::Between(0.8f, 1.2f));
}

}  // namespace kestrune
