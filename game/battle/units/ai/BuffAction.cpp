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
  KeepStation(unit, leader);
  if (unit.AttackDelay > 0) return State::Success;
  if (leader.ActionState != ActionState::Attack && leader.ActionState != ActionState::Skill) {
    unit.PlayLoop(leader.ActionState == ActionState::Move ? "rush" : "idle");
    return State::Success;
  }
  Cast(unit);
  return State::Success;
}

void BuffAction::KeepStation(Player& unit, const Player& leader) {
  const bool moves = leader.ActionState == ActionState::Move;
  if (leader.Target) {
    unit.LookAtTargetPos(leader.Target->object->WorldPosition());
    if (StageManager::Instance()->IsStartFromFirst)
      unit.MoveAsFollower();
    else
      unit.StepTo(unit.GetFollowerPos(), unit.MoveSpeed * 1.2f);
    unit.PlayLoop(moves ? "rush" : "idle");
    return;
  }
  if (leader.NavMeshAgent) unit.LookAtTargetPos(leader.NavMeshAgent->Destination());
  unit.PlayLoop(moves && leader.SkeletonAnim()->Current() == "rush" ? "rush" : "idle");
  if (moves) unit.MoveAsFollower();
}

void BuffAction::Cast(Player& unit) {
  unit.AttackDelay = unit.OriginAttackDelay;
  PlayedAnimation cast = unit.SkeletonAnim()->Set("attack");
  unit.ActionState = ActionState::Attack;
  unit.LookAtTargetPos(unit.FollowTarget->object->WorldPosition());
  ShowAttackFx(unit, AttackFxOf(unit));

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
  leader->AddHeal(ToInt(5.0 * ToInt(RollDamage(unit))), &unit);
}

}  // namespace kestrune::ai
