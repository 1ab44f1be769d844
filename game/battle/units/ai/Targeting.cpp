/*
 * Picks whom a battle unit goes for. Opponents gives the list for one side, FindTargetInRange
 * chooses from such a list, and FindNearestTarget goes through the whole world instead. None of
 * them changes unit.Target, so storing the result is up to the caller. Distances are compared
 * squared, which spares the square root.
 */
#include "game/battle/units/ai/Targeting.h"

#include <limits>

#include "engine/scene/World.h"
#include "engine/skeleton/Skeleton.h"
#include "game/battle/stage/MapData.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/AttackType.h"
#include "game/data/CharacterId.h"
#include "game/data/records/CharacterData.h"

namespace kestrune::ai {

namespace {

float SquaredDistance(const Player& unit, Vec3 place) {
  return (place - unit.object->WorldPosition()).LengthSquared();
}

}  // namespace

bool IsWithin(const Player& unit, Vec3 place, float range) {
  return SquaredDistance(unit, place) <= range * range;
}

bool HasTarget(const Player& unit) {
  return unit.Target && !unit.Target->IsDead() && !unit.Target->Invincible;
}

const std::vector<Ref<Player>>& Opponents(const Player& unit, bool knowsArena) {
  const StageManager& stage = *StageManager::Instance();
  if (unit.IsEnemy) return stage.myTeamList;
  if (knowsArena && stage.IsPVP) return stage.PVPEnemyList;
  static const std::vector<Ref<Player>> nobody;
  const Ref<StageSection> section = stage.CurrentSection();
  return section ? section->EnemyList : nobody;
}

bool WaitsForItsSection(const Player& unit) {
  return unit.IsEnemy && unit.PlayerSection != StageManager::Instance()->CurrentSection();
}

Ref<Player> FindTargetInRange(const Player& unit, const std::vector<Ref<Player>>& opponents) {
  const bool inArena = StageManager::Instance()->IsPVP;
  Ref<Player> nearest;
  // Squared like the distances: a FindRange of 5 starts at 25, and a target exactly 5 away is
  // refused, whereas IsWithin would accept it.
  float least = unit.IsEnemy ? unit.CData->FindRange * unit.CData->FindRange : std::numeric_limits<float>::max();
  for (const Ref<Player>& other : opponents) {
    if (!other || other->IsEnemy == unit.IsEnemy || other->IsDead() || other->Invincible) continue;
    if (other->IsFollower && !other->IsDragon) continue;
    if (!unit.IsEnemy && other->PlType == PlayerType::Object) continue;
    // In the arena the first dragon that passes the checks above wins at once, whatever its
    // distance, and the leader rule below is not reached.
    if (inArena && other->IsDragon) return other;
    const float distance = SquaredDistance(unit, other->object->WorldPosition());
    if (distance >= least) continue;
    least = distance;
    nearest = other;
  }
  constexpr float Far = 6;
  const bool isAstray =
      unit.IsFollower && unit.FollowTarget && !IsWithin(unit, unit.FollowTarget->object->WorldPosition(), Far);
  // A follower 7 away from its leader gets the leader's Target as it is, null included, even when
  // the loop found someone.
  return isAstray ? unit.FollowTarget->Target : nearest;
}

Ref<Player> FindNearestTarget(const Player& unit) {
  Ref<Player> nearest;
  float least = std::numeric_limits<float>::max();
  World::Get().ForEach<Player>([&](Player& other) {
    // Unlike in FindTargetInRange, invincible units stay in the choice here and follower dragons
    // drop out.
    if (other.IsEnemy == unit.IsEnemy || other.IsDead() || other.IsFollower || other.PlType == PlayerType::Object)
      return;
    const float distance = SquaredDistance(unit, other.object->WorldPosition());
    if (distance >= least) return;
    least = distance;
    nearest = &other;
  });
  return nearest;
}

void WakeUp(Player& unit) {
  if (unit.CData->AttackType != AttackType::Explodes || unit.CData->ID != CharacterId::DozingBombling) return;
  const Ref<Skeleton> skeleton = unit.SkeletonAnim();
  // Without this, a repeated call would start the animation again.
  if (skeleton->Current() == "on") return;
  unit.OnAnimSequence = true;
  skeleton->Set("on").OnComplete(&unit, [unit = &unit] {
    // An invincible bombling stays so until the animation ends, and HasTarget refuses it until
    // then.
    unit->OnAnimSequence = false;
    unit->Invincible = false;
  });
}

}  // namespace kestrune::ai
