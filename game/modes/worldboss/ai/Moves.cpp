#include "game/battle/units/ai/ActionNode.h"
#include "game/battle/units/ai/HeroTargeting.h"
#include "game/battle/units/ai/Steering.h"
#include "game/battle/units/ai/Targeting.h"
#include "game/skills/kit/Geometry.h"

// How the units of the fight with the world boss reach their targets.

namespace kestrune::ai {

// Walks to the target until it is in range. Followers go straight.
class WBMoveTargetAction : public UnitAction {
  NODE(WBMoveTargetAction);

 public:
  FIELD(bool, DashEnabled, true);
  // The unit stops as soon as a skill is ready, however far the target is.
  FIELD(bool, UsePatternSkill, false);

 protected:
  State Act(Player& unit) override {
    if (unit.IsDead() || unit.IsStun() || unit.HasLostLeader()) return State::Failure;
    // The button may make a dragon cast on its way.
    if (unit.OnAnimSequence || (unit.IsDragon && unit.ActionState == ActionState::Skill)) return State::Running;
    if (unit.IsSteered()) return State::Failure;
    if (!HasTarget(unit)) {
      unit.Target = nullptr;
      return State::Failure;
    }
    unit.LookAtTargetPos(PositionOf(*unit.Target));
    unit.ActionState = ActionState::Move;
    const Vec3 goal = Goal(unit);
    if (IsWithin(unit, goal, unit.AttackRange)) {
      unit.StopNavMesh();
      return State::Success;
    }
    if (UsePatternSkill && unit.GetUsableSkillIdx() != -1) return State::Success;
    if (!unit.IsKnockback()) SetMovement(unit, goal, DashEnabled && IsWithin(unit, goal, DashRange));
    return State::Running;
  }

  virtual Vec3 Goal(const Player& unit) const { return PositionOf(*unit.Target); }

  virtual void ShowMovement(Player& unit, Vec3, bool dashes) const {
    if (unit.IsHero) ShowSteps(unit, dashes);
    AnnounceAttack(unit);
  }

 private:
  void End(Player& unit) override { ForgetWay(unit); }

  void SetMovement(Player& unit, Vec3 goal, bool dashes) const {
    WalkTo(unit, goal, unit.MoveSpeed * (dashes ? DashFactor : 1));
    unit.PlayLoop(dashes ? "dash" : "rush");
    ShowMovement(unit, goal, dashes);
  }
};
REGISTER(WBMoveTargetAction);

// The hero runs to the side of its target, without sound or dust.
class WBHeroMoveTargetAction : public WBMoveTargetAction {
  NODE(WBHeroMoveTargetAction);

 private:
  State Act(Player& hero) override { return hero.OnAvoidAction() ? State::Failure : WBMoveTargetAction::Act(hero); }

  Vec3 Goal(const Player& hero) const override { return GetNearestTargetHitPosition(hero, *hero.Target); }

  void ShowMovement(Player& hero, Vec3 goal, bool) const override { hero.LookAtTargetPos(goal); }
};
REGISTER(WBHeroMoveTargetAction);

}  // namespace kestrune::ai
