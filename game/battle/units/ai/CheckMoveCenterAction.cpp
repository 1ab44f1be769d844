/*
 * Watches two timers on the unit: EdgeRemainedTime starts the way back, and CenterMoveTime then
 * counts down and holds the tree while the boss walks. The walk ends when that time is up or the
 * boss is within 0.5 of the middle, whichever comes first.
 */
#include "engine/skeleton/Skeleton.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/ai/ActionNode.h"
#include "game/battle/units/ai/Steering.h"

namespace kestrune::ai {

// Leads a boss back to the middle of its section after it has stood at the border for a while.
class CheckMoveCenterAction : public UnitAction {
  NODE(CheckMoveCenterAction);

 public:
  FIELD(float, CenterMoveTime, 3.5f);
  FIELD(float, MaxEdgeRemainedTime, 3);

 private:
  State Act(Player& unit) override {
    // A cast passes before the timers are touched, so the walking time does not run down during
    // it.
    if (unit.ActionState == ActionState::Skill) return State::Success;
    if (unit.IsDead()) return State::Failure;
    if (unit.CenterMoveTime > 0) {
      unit.CenterMoveTime -= Time::Delta();
    } else if (unit.EdgeRemainedTime >= MaxEdgeRemainedTime) {
      // Cleared at the start, so the next return needs a full new stay at the border.
      unit.EdgeRemainedTime = 0;
      unit.CenterMoveTime = CenterMoveTime;
    } else {
      return State::Success;
    }
    if (const Ref<StageSection> section = StageManager::Instance()->CurrentSection())
      MoveCenter(unit, section->CenterPos->WorldPosition());
    return State::Running;
  }

  static void MoveCenter(Player& unit, Vec3 centerPos) {
    unit.LookAtTargetPos(centerPos);
    WalkTo(unit, centerPos, unit.MoveSpeed * 1.5f);
    unit.PlayLoop("rush");
    if ((centerPos - unit.object->WorldPosition()).Length() >= 0.5f) return;
    unit.StopNavMesh();
    unit.SkeletonAnim()->Set("idle", true);
    // This tick still counts as Running; the next one finds both timers spent and succeeds.
    unit.CenterMoveTime = 0;
  }
};
REGISTER(CheckMoveCenterAction);

}  // namespace kestrune::ai
