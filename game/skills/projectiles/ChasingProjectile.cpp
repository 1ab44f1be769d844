/*
 * Steers a sword through repeated passes at a target. DoHomingMove starts a single Chase, which
 * makes sure of a living target before each Pass and returns the sword to the pool at the end.
 * Damage comes from the trigger, not from the path. The marks over targets sit in a map on the
 * stage that all these swords share.
 */
#include "game/skills/projectiles/ChasingProjectile.h"

#include "engine/base/Random.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/VFXManager.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"
#include "game/ui/Bezier.h"

namespace kestrune {

REGISTER(ChasingProjectile);

namespace {

constexpr Vec3 Chest{0, 0.7f};

void RemoveTargetMark(const SameUnit& target) {
  StageManager* stage = StageManager::Instance();
  if (!stage) return;
  // Takes the entry out of the map and yields the mark in one step; a unit without a mark is left
  // alone.
  if (const auto mark = stage->TargetMarks.extract(target.Get())) ReturnToPool(mark.mapped());
}

}  // namespace

Ref<Player> ChasingProjectile::FindOtherTarget() const {
  const auto living = std::ranges::find_if(targetList, &SameUnit::Alive);
  return living == targetList.end() ? nullptr : living->Get();
}

void ChasingProjectile::AddTargetMark(Ref<Player> target) {
  StageManager* stage = StageManager::Instance();
  // A unit carries one mark at a time, however many swords chase it.
  if (!stage || !target || target->IsDead() || stage->TargetMarks.contains(target.Get())) return;
  const Ref<Object> mark = FollowEffect(VFXManager::Instance()->TargetMarkFx, *target, Chest);
  stage->TargetMarks[target.Get()] = mark;
  PlayOpening(FigureOf(mark));
}

void ChasingProjectile::DoHomingMove() {
  if (homingReady && !isHoming) StartRoutine(Chase());
}

Routine ChasingProjectile::Chase() {
  isHoming = true;
  for (int i = 0; i < ChasingHitCount; ++i) {
    if (!HasTarget() || Target->IsDead()) {
      const Ref<Player> other = FindOtherTarget();
      // With nobody left alive on the list, the remaining passes are dropped.
      if (!other) break;
      TakeTarget(other);
    }
    co_await Pass(1.4f, 0.015f);
  }
  if (DissappearFx) ShowEffect(DissappearFx, object->WorldPosition());
  ReturnToPool(object);
}

Routine ChasingProjectile::Pass(float baseSpeed, float accelSpeed, double deadline) {
  AddTargetMark(Target);
  // Bound to the scope, so the mark goes however the pass ends. It keeps its own hold on the unit,
  // because Target may change.
  const Finally marked([target = SameUnit(Target)] { RemoveTargetMark(target); });
  const Vec3 start = object->WorldPosition(), swing = start + RandomInSquare() * 20;
  // The position is taken once per pass; a target that moves meanwhile isn't followed until the
  // next.
  const Vec3 through = PositionOf(*Target) + Chest;
  const Vec3 end = through + Direction(swing, through) * Random::Between(3.0f, 5.0f);
  for (float progress = 0, haste = 0; progress < 1 && Time::Now() < deadline;) {
    if (Time::Scale() > 0) {
      haste += Time::Delta() * accelSpeed;
      // At a base speed of 1.4 a pass would last 1 / 1.4 = 0.71 s; the growing haste shortens it.
      progress += Time::Delta() * baseSpeed + haste;
      const Vec3 position = Bezier::Bezier3(start, swing, through, end, progress);
      // The aim is the step from the old position to the new, so it must be set before the move.
      SetAim(position - object->WorldPosition(), 0);
      object->SetWorldPosition(position);
      if (progress >= 0.85f && progress < 0.9f) co_await Seconds{0.1f};
    }
    co_await NextFrame{};
  }
}

void ChasingProjectile::OnTriggerEnter(Collider& other) {
  Player* unit = TouchedUnit(other, Executor, Skip::Untouchable | Skip::Dead);
  // Other units on the path are passed without harm.
  if (!unit || !HasTarget() || Target != unit) return;
  Hurt(*unit, damage);
  PushAway(*unit, object->WorldPosition(), 0.15f, 3.5f);
  kestrune::ShowHit(hitEffect, *unit);
}

}  // namespace kestrune
