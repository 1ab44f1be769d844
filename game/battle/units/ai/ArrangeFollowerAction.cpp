#include "game/battle/stage/StageManager.h"
#include "game/battle/units/ai/ActionNode.h"
#include "game/battle/units/ai/Steering.h"
#include "game/battle/units/ai/Targeting.h"

namespace kestrune::ai {

// Brings a follower back that has lost touch with its leader.
class ArrangeFollowerAction : public UnitAction {
  NODE(ArrangeFollowerAction);

 private:
  void End(Player& unit) override { ForgetWay(unit); }

  State Act(Player& unit) override {
    const StageManager& stage = *StageManager::Instance();
    if (stage.IsPVP) return State::Success;
    if (!unit.FollowTarget) return State::Failure;
    if (unit.ActionState == ActionState::Skill || (stage.SelectedMap && unit.IsSteered())) return State::Success;
    constexpr float Near = 4.5f;
    if ((unit.FollowTarget->object->WorldPosition() - unit.object->WorldPosition()).Length() < Near)
      return State::Success;
    unit.Target = nullptr;
    const Vec3 slot = unit.GetFollowerPos();
    unit.LookAtTargetPos(slot);
    unit.StepTo(slot, unit.MoveSpeed * 1.8f);
    unit.PlayLoop("rush");
    return State::Running;
  }
};
REGISTER(ArrangeFollowerAction);

}  // namespace kestrune::ai
