/*
 * Tells the tree whether an attack may begin: the target is in range, or the unit is steered. A
 * unit that shuns walls and stands close to one is warped toward its target instead, and the step
 * stays Running so that the range is measured again from the new place at the next tick.
 */
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/ai/ActionNode.h"
#include "game/battle/units/ai/Targeting.h"
#include "game/data/CharacterId.h"
#include "game/data/records/CharacterData.h"
#include "game/skills/kit/Gates.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune::ai {

// Succeeds while the target can be reached by an attack. Some units first leap away from the wall.
class CheckTargetInRangeAction : public UnitAction {
  NODE(CheckTargetInRangeAction);

 private:
  State Act(Player& unit) override {
    if (unit.IsDead()) return State::Failure;
    if (unit.Target) {
      if (!HasTarget(unit)) return State::Failure;
      // With an AttackRange of 4, the dragon eye reaches 10.
      const float range = unit.AttackRange * (unit.CData->ID == CharacterId::DragonEye ? 2.5f : 1);
      if (IsWithin(unit, unit.Target->object->WorldPosition(), range)) {
        const bool shunsWalls =
            (unit.IsBoss && StageManager::Instance()->IsDungeon) || unit.CData->ID == CharacterId::Believer;
        if (!shunsWalls || !IsNearWall(unit)) return State::Success;
        Escape(unit);
        return State::Running;
      }
    }
    return unit.IsSteered() ? State::Success : State::Failure;
  }

  static bool IsNearWall(const Player& unit) {
    const Ref<StageSection> section = StageManager::Instance()->CurrentSection();
    // Without a section there is no wall to be near. Escape uses the section unchecked and relies
    // on this answer.
    return section && section->BorderGap(unit.object->WorldPosition()) <= 2;
  }

  static void Escape(Player& unit) {
    constexpr float Leap = 5;
    const Vec3 from = unit.object->WorldPosition();
    ShowPuff(from, 0.8f);
    // The leap has a fixed length and can pass the target: one 2 away is overshot by 3, unless the
    // gates hold the unit back. Where the unit cannot stand there, it goes to the middle of the
    // section.
    const Vec3 to = InsideGates(from + (unit.Target->object->WorldPosition() - from).Normalized() * Leap);
    unit.WarpPos(Player::IsValidPosition(to) ? to
                                             : StageManager::Instance()->CurrentSection()->CenterPos->WorldPosition());
    ShowPuff(unit.object->WorldPosition(), 0.8f);
  }
};
REGISTER(CheckTargetInRangeAction);

}  // namespace kestrune::ai
