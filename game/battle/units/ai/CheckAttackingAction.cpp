/*
 * Waits on this step while the unit's ActionState is Attack, and uses the wait to turn or close
 * up. The step does not end the attack itself, so it relies on the swing's own callbacks to leave
 * that state.
 */
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/AttackType.h"
#include "game/battle/units/ai/ActionNode.h"
#include "game/battle/units/ai/Targeting.h"
#include "game/data/records/CharacterData.h"

namespace kestrune::ai {

// Holds the tree while a swing lasts.
class CheckAttackingAction : public UnitAction {
  NODE(CheckAttackingAction);

 private:
  State Act(Player& unit) override {
    if (unit.IsDead()) return State::Failure;
    if (StageManager::Instance()->SelectedMap && unit.IsSteered()) return State::Success;
    if (unit.IsFollower && unit.FollowTarget && unit.CData->AttackType == AttackType::FacesLeader)
      unit.LookAtTargetPos(unit.FollowTarget->object->WorldPosition());
    if (unit.ActionState != ActionState::Attack) return State::Success;
    if (!unit.IsHero || !unit.Target) return State::Running;
    // Heroes stay close to whom they fight.
    const Vec3 place = unit.Target->object->WorldPosition();
    unit.LookAtTargetPos(place);
    // With an AttackRange of 4, a hero more than 2 away from its target steps closer at speed 3.
    if (!IsWithin(unit, place, unit.AttackRange / 2)) unit.StepTo(place, 3);
    return State::Running;
  }
};
REGISTER(CheckAttackingAction);

}  // namespace kestrune::ai
