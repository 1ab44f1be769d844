#include "game/battle/units/ai/ActionNode.h"
#include "game/battle/units/ai/Targeting.h"

namespace kestrune::ai {

namespace {

// Casts the first skill that is ready.
Node::State Cast(Player& unit) {
  const int idx = unit.GetUsableSkillIdx();
  if (idx == -1) return Node::State::Success;
  unit.ActionState = ActionState::Skill;
  unit.UseSkill(idx);
  return Node::State::Running;
}

}  // namespace

class SkillAction : public UnitAction {
  NODE(SkillAction);

 private:
  State Act(Player& unit) override {
    if (unit.IsDead() || unit.IsStun()) return State::Failure;
    if (unit.HasLostLeader()) return State::Failure;
    if (unit.ActionState == ActionState::Skill) return State::Running;
    if (!unit.Target || unit.Target->Invincible || unit.IsSteered()) return State::Success;
    return Cast(unit);
  }
};
REGISTER(SkillAction);

// For bosses, whose skills need no target.
class PatternSkillAction : public UnitAction {
  NODE(PatternSkillAction);

 private:
  State Act(Player& unit) override { return unit.ActionState == ActionState::Skill ? State::Running : Cast(unit); }
};
REGISTER(PatternSkillAction);

}  // namespace kestrune::ai
