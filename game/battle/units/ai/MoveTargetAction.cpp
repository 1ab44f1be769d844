#include "engine/navigation/NavAgent.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/ai/ActionNode.h"
#include "game/battle/units/ai/Steering.h"
#include "game/battle/units/ai/Targeting.h"

namespace kestrune::ai {

// Walks to the target until it is in range.
class MoveTargetAction : public UnitAction {
  NODE(MoveTargetAction);

 public:
  FIELD(bool, DashEnabled, true);
  // The unit stops as soon as a skill is ready, however far the target is.
  FIELD(bool, UsePatternSkill, false);

 private:
  void End(Player& unit) override { ForgetWay(unit); }

  State Act(Player& unit) override {
    if (unit.IsDead() || unit.IsStun()) return State::Failure;
    if (unit.HasLostLeader()) return State::Failure;
    if (unit.OnAnimSequence) return State::Running;
    if (unit.IsSteered()) return State::Failure;
    if (!HasTarget(unit)) {
      unit.Target = nullptr;
      return State::Failure;
    }
    if (unit.IsFollower) TakeNearerTarget(unit);
    const Vec3 place = unit.Target->object->WorldPosition();
    unit.LookAtTargetPos(place);
    unit.ActionState = ActionState::Move;
    if (IsWithin(unit, place, unit.AttackRange)) {
      unit.StopNavMesh();
      return State::Success;
    }
    if (UsePatternSkill && unit.GetUsableSkillIdx() != -1) return State::Success;
    Approach(unit, place);
    return State::Running;
  }

  static void TakeNearerTarget(Player& unit) {
    if (WaitsForItsSection(unit)) return;
    const Ref<Player> other = FindTargetInRange(unit, Opponents(unit, false));
    const Vec3 own = unit.object->WorldPosition();
    if (other && (other->object->WorldPosition() - own).LengthSquared() <
                     (unit.Target->object->WorldPosition() - own).LengthSquared())
      unit.Target = other;
  }

  void Approach(Player& unit, Vec3 place) const {
    if (unit.IsKnockback()) return;
    const StageManager& stage = *StageManager::Instance();
    const bool dashes = DashEnabled && IsWithin(unit, place, DashRange);
    const bool onFirstWay =
        stage.IsStartFromFirst && !stage.IsDungeon && !stage.IsPVP && !stage.IsGuildDungeon && !stage.IsGuildBoss;
    if (unit.IsFollower && onFirstWay)
      unit.MoveAsFollower();
    else
      WalkTo(unit, place, unit.MoveSpeed * (dashes ? DashFactor : 1));
    if (unit.IsHero) ShowSteps(unit, dashes);
    // The back rows of a crowd wait for their turn instead of running on the spot.
    const bool waits = unit.NavMeshAgent && unit.NavMeshAgent->IsHeldUp();
    unit.PlayLoop(waits ? "idle" : dashes ? "dash" : "rush");
    AnnounceAttack(unit);
  }
};
REGISTER(MoveTargetAction);

}  // namespace kestrune::ai
