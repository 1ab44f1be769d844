/*
 * Moves an orb in two legs and ends it in an explosion. SetDir resets the clocks and sets the
 * first course, and OnFrame then counts down to the turn, and after it to the end. Along the way
 * the triggers hurt units on entry and drag them while they stay inside.
 */
#include "game/skills/projectiles/InquisitorProjectile.h"

#include "engine/base/Random.h"
#include "game/battle/stage/StageManager.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Flight.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

REGISTER(InquisitorProjectile);

void InquisitorProjectile::SetDir(Ref<Player> executor, double newDamage, Vec3 targetPos, float) {
  lifeTime = MaxLifeTime;
  dirChangeTime = DirectionChangeTime;
  dirChanged = false;
  Executor = executor;
  damage = newDamage;
  HeadFor(targetPos);
  anim->Set("animation", true);
}

void InquisitorProjectile::HeadFor(Vec3 position) {
  MirrorToward(*object, position);
  SetAim(position - object->WorldPosition(), 0);
}

void InquisitorProjectile::ChangeDir() {
  // Heads for a random point 5 units from the executor, not for the executor itself.
  HeadFor(PositionOf(*Executor) + AtAngle(Random::Between(0.0f, 360.0f)) * 5);
}

void InquisitorProjectile::OnFrame() {
  // Covers an orb not yet launched, and one that has exploded and is still playing its closing
  // animation.
  if (lifeTime <= 0) return;
  if (!Executor) return ReturnToPool(object);
  dirChangeTime -= Time::Delta();
  // The timer stays below zero after the turn; the flag keeps the orb from turning again in every
  // frame.
  if (dirChangeTime < 0 && !std::exchange(dirChanged, true)) ChangeDir();
  object->SetWorldPosition(object->WorldPosition() + dir * speed * Time::Delta());
  // With the defaults it flies 1 s before the turn and 2 s after it, so at speed 5 about 5 units
  // out and 10 on the second leg.
  if (dirChanged) lifeTime -= Time::Delta();
  if (lifeTime <= 0) Explode();
}

void InquisitorProjectile::Explode() {
  ReturnAfter(object, anim->Set("off"));
  // Rolled once, so the same amount goes to each victim.
  const double blast = RollAttack(*Executor, 2);
  for (Player& unit : VictimsInCircle(*Executor, object->WorldPosition(), 6, Skip::Unhurtable)) {
    Hit(unit, blast, Executor);
    PushAway(unit, object->WorldPosition(), 0.5f, 4, {1, 0});
    StunWithEffect(StunFx, unit);
  }
}

void InquisitorProjectile::OnTriggerEnter(Collider& other) {
  Player* unit = TouchedUnit(other, Executor, Skip::Untouchable);
  if (!unit) return;
  Hit(*unit, damage, Executor);
  unit->AddKnockBack(dir, 0.2f, 3);
}

// It carries units of either side.
void InquisitorProjectile::OnTriggerStay(Collider& other) {
  constexpr Skip Firm =
      Skip::Followers | Skip::Invincible | Skip::Bosses | Skip::IgnoresKnockback | Skip::Caster | Skip::OtherSections;
  Player* unit = TouchedUnit(other, Executor, Firm);
  const StageManager* stage = StageManager::Instance();
  // Heroes aren't dragged while the stage has a selected map.
  if (!unit || (unit->IsHero && stage && stage->SelectedMap)) return;
  // This is called once per physics step, not once per frame.
  unit->object->SetWorldPosition(MoveTowards(PositionOf(*unit), object->WorldPosition(), speed * Time::FixedStep));
}

}  // namespace kestrune
