/*
 * Keeps a follower near its leader and, while the leader attacks or casts, plays an attack
 * animation whose event heals the leader. Act first moves the unit, then picks the walking or idle
 * loop from whether it really moved, and last starts a cast if AttackDelay has run out. The heal
 * itself happens later, in the animation's event.
 */
#include "game/battle/units/ai/BuffAction.h"

#include "engine/base/Numbers.h"
#include "engine/navigation/NavAgent.h"
#include "engine/skeleton/Skeleton.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Effects.h"
#include "game/battle/units/VFXManager.h"
#include "game/battle/units/ai/Strikes.h"
#include "game/battle/units/ai/Targeting.h"

namespace kestrune::ai {

REGISTER(BuffAction);

Node::State BuffAction::Act(Player& unit) {
  if (!unit.FollowTarget || unit.HasLostLeader()) return State::Failure;
  if (unit.IsSteered()) return State::Success;
  const Player& leader = *unit.FollowTarget;
  // Comparing positions around KeepStation shows whether the follower moved, whichever way it was
  // moved.
  const Vec3 before = unit.object->WorldPosition();
  KeepStation(unit, leader);
  if (unit.object->WorldPosition() != before) walkedAt = Time::Now();
  // The follower moves in short steps, and keeps its walking animation through pauses shorter than this.
  constexpr float Pause = 0.3f;
  // If the last step was at 10.0, the follower still walks at 10.2 and stands idle at 10.4, or at
  // once when its leader stops moving.
  const bool walks = leader.ActionState == ActionState::Move && Time::Now() - walkedAt < Pause;
  unit.PlayLoop(walks ? "rush" : "idle");
  const bool leaderFights = leader.ActionState == ActionState::Attack || leader.ActionState == ActionState::Skill;
  if (unit.AttackDelay <= 0 && leaderFights) Cast(unit);
  return State::Success;
}

void BuffAction::KeepStation(Player& unit, const Player& leader) {
  if (leader.Target) {
    unit.LookAtTargetPos(leader.Target->object->WorldPosition());
    if (StageManager::Instance()->IsStartFromFirst)
      unit.MoveAsFollower();
    else
      unit.StepTo(unit.GetFollowerPos(), unit.MoveSpeed * 1.2f);
    return;
  }
  // Without a target the follower looks where the leader is heading, and it moves only while the
  // leader does.
  if (leader.NavMeshAgent) unit.LookAtTargetPos(leader.NavMeshAgent->Destination());
  if (leader.ActionState == ActionState::Move) unit.MoveAsFollower();
}

void BuffAction::Cast(Player& unit) {
  // The delay runs from the start of the cast, so a heal that finds the leader out of range still
  // costs the full wait.
  unit.AttackDelay = unit.OriginAttackDelay;
  PlayedAnimation cast = unit.SkeletonAnim()->Set("attack");
  unit.ActionState = ActionState::Attack;
  unit.LookAtTargetPos(unit.FollowTarget->object->WorldPosition());
  ShowAttackFx(unit, AttackFxOf(unit));

  // The callbacks hold the unit and not this node, so they do not depend on the copy of the tree
  // that began the cast.
  cast.OnEvent(&unit, [unit = &unit] { Heal(*unit); });
  cast.OnEnd(&unit, [unit = &unit] { EndAttackFx(*unit); });
  cast.OnComplete(&unit, [unit = &unit] {
    EndAttackFx(*unit);
    unit->ActionState = ActionState::Idle;
    unit->PlayLoop("rush");
  });
}

void BuffAction::Heal(Player& unit) {
  unit.PlayHitSound();
  const Ref<Player> leader = unit.FollowTarget;
  if (!leader || !IsWithin(unit, leader->object->WorldPosition(), unit.AttackRange)) return;
  HangEffect(VFXManager::Instance()->AddHealFx(), leader->object);
  // The roll becomes an integer before it is multiplied: a roll of 12 asks for a heal of 60.
  leader->AddHeal(ToInt64(5.0 * ToInt64(RollDamage(unit))), &unit);
}

}  // namespace kestrune::ai
