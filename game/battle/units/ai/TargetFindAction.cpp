#include <algorithm>

#include "engine/navigation/NavAgent.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/battle/stage/MapData.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/ai/ActionNode.h"
#include "game/battle/units/ai/Targeting.h"
#include "game/hud/HUD.h"

namespace kestrune::ai {

// Chooses a target. The player's side walks on through the sections while there is none.
class TargetFindAction : public UnitAction {
  NODE(TargetFindAction);

 public:
  FIELD(bool, FindInRange, false);

 private:
  void Begin(Player& unit) override {
    if (!unit.Target || unit.Target->IsDead()) unit.Target = FindTarget(unit);
  }

  State Act(Player& unit) override {
    if (unit.IsDead() || unit.IsSteered()) return State::Failure;
    if (!unit.Target) {
      unit.Target = FindTarget(unit);
      if (!unit.Target) return WalkOn(unit);
    } else if (unit.Target->IsDead()) {
      return State::Failure;
    } else if (unit.Target->Invincible) {
      unit.Target = nullptr;
      return State::Failure;
    }
    WakeUp(unit);
    return State::Success;
  }

  Ref<Player> FindTarget(const Player& unit) const {
    if (unit.IsSteered()) return {};
    if (WaitsForItsSection(unit) && !StageManager::Instance()->IsPVP) return {};
    return FindInRange ? FindTargetInRange(unit, Opponents(unit, true)) : FindNearestTarget(unit);
  }

  static State WalkOn(Player& unit) {
    if (unit.IsEnemy) return State::Failure;
    unit.ActionState = ActionState::Move;
    if (!unit.IsJoystickControlCharacter() || Root::Instance()->HUD->AutoCombat) MoveToPath(unit);
    return State::Running;
  }

  static void MoveToPath(Player& unit) {
    if (unit.IsKnockback()) return;
    NavAgent* agent = unit.NavMeshAgent.Get();
    if (unit.IsFollower) {
      if (agent) agent->SetEnabled(false);
      const Ref<NavAgent> leader = unit.FollowTarget ? unit.FollowTarget->NavMeshAgent : nullptr;
      if (leader && leader->HasPath()) unit.LookAtTargetPos(leader->NextCorner());
    } else if (agent && agent->HasPath()) {
      unit.LookAtTargetPos(agent->NextCorner());
    }

    const bool waitsForLeader =
        unit.IsFollower && unit.FollowTarget && unit.FollowTarget->ActionState == ActionState::Idle;
    const Ref<Object> destination = waitsForLeader ? nullptr : NextDestination();
    unit.PlayLoop(destination ? "rush" : "idle");
    if (!destination) {
      if (agent) agent->Stop();
      return;
    }
    if (agent && agent->IsEnabled()) {
      agent->Speed = unit.MoveSpeed;
      agent->Resume();
      agent->SetDestination(destination->WorldPosition());
    }
    if (unit.IsFollower) unit.MoveAsFollower();
    Root::Instance()->SFXManager->PlaySFX("Walk", 0.7f);
  }

  // Null when there is nowhere to go: without a map, behind the last section, or while no enemy can be hit yet.
  static Ref<Object> NextDestination() {
    const StageManager& stage = *StageManager::Instance();
    if (!stage.CurrentSection()) return {};
    const StageSection& section = *stage.CurrentSection();
    if (section.EnemyList.empty()) {
      const std::vector<Ref<StageSection>>& sections = stage.SelectedMap->StageSection;
      const std::size_t next = std::size_t(stage.CurrentSectionIndex + 1);
      return next < sections.size() ? sections[next]->Destination : nullptr;
    }
    const bool allInvincible =
        std::ranges::all_of(section.EnemyList, [](const Ref<Player>& enemy) { return !enemy || enemy->Invincible; });
    return allInvincible ? nullptr : section.Destination;
  }
};
REGISTER(TargetFindAction);

}  // namespace kestrune::ai
