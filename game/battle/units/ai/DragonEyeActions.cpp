/*
 * Drives a boss that shields itself, casts a laser and summons helpers. The steps work on the
 * unit's DragonEye component, which has to be present, and the delays between casts and summonings
 * are kept there and not in the nodes.
 */
#include "game/battle/units/ai/ActionNode.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/objects/DragonEye.h"

namespace kestrune::ai {

// Holds the eye behind its shield while any of its believers lives.
class CheckBelieverAliveAction : public UnitAction {
  NODE(CheckBelieverAliveAction);

 private:
  State Act(Player& unit) override {
    if (unit.IsDead()) return State::Failure;
    DragonEye& eye = *unit.Get<DragonEye>();
    if (!DragonEye::HasBelievers()) {
      eye.DeactivateShield();
      // Failure lets a selector go on to its next child once the shield is down.
      return State::Failure;
    }
    unit.PlayLoop("idle");
    eye.ActivateShield();
    return State::Running;
  }
};
REGISTER(CheckBelieverAliveAction);

// Casts the laser when both its slot and the eye's own delay allow.
class DragonEyeSkillAction : public UnitAction {
  NODE(DragonEyeSkillAction);

 private:
  State Act(Player& unit) override {
    if (unit.IsDead() || !TargetOf(unit)) return State::Failure;
    // Asked before the delays, so the tree waits here until the cast has left the Skill state.
    if (unit.ActionState == ActionState::Skill) return State::Running;
    DragonEye& eye = *unit.Get<DragonEye>();
    const int idx = unit.GetUsableSkillIdx();
    // Nothing to cast yet counts as success, so a sequence goes on past this step.
    if (eye.LaserDelay > 0 || idx == -1) return State::Success;
    unit.ActionState = ActionState::Skill;
    unit.UseSkill(idx);
    eye.SetLaserDelay();
    return State::Running;
  }
};
REGISTER(DragonEyeSkillAction);

// Summons believers when the delay has run out. It succeeds whether or not it summoned, so it does
// not hold up a sequence; it fails for a dead unit or one without a target.
class SummonBeliverAction : public UnitAction {
  NODE(SummonBeliverAction);

 private:
  State Act(Player& unit) override {
    if (unit.IsDead() || !TargetOf(unit)) return State::Failure;
    DragonEye& eye = *unit.Get<DragonEye>();
    if (eye.SummonDelay > 0) return State::Success;
    eye.SummonBelievers();
    eye.SetSummonDelay();
    return State::Success;
  }
};
REGISTER(SummonBeliverAction);

}  // namespace kestrune::ai
