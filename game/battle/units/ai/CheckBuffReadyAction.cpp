#include "game/battle/units/ai/ActionNode.h"
#include "game/battle/units/ai/Targeting.h"

namespace kestrune::ai {

// Succeeds when a follower's buff is due and its leader fights; the follower then takes the leader's target. It lets
// followers that only heal give their buffs through the attack step.
class CheckBuffReadyAction : public UnitAction {
  NODE(CheckBuffReadyAction);

 private:
  State Act(Player& unit) override {
    if (unit.FollowerBuffCoolDown > 0 || unit.HasLostLeader() || !HasTarget(*unit.FollowTarget)) return State::Failure;
    unit.Target = unit.FollowTarget->Target;
    return State::Success;
  }
};
REGISTER(CheckBuffReadyAction);

}  // namespace kestrune::ai
