#include <algorithm>

#include "engine/navigation/NavAgent.h"
#include "game/app/Root.h"
#include "game/battle/stage/MapData.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/stage/drops/SectionCoin.h"
#include "game/battle/units/ai/ActionNode.h"
#include "game/battle/units/ai/HeroTargeting.h"
#include "game/battle/units/ai/Steering.h"
#include "game/hud/HUD.h"
#include "game/state/UserData.h"

namespace kestrune::ai {

// Chooses the hero's target. It collects a section's start coins before the fight, and walks on through the sections
// while there is nothing to fight.
class HeroTargetFindAction : public UnitAction {
  NODE(HeroTargetFindAction);

 private:
  void Begin(Player& hero) override {
    if (!hero.Target || hero.Target->IsDead()) hero.Target = FindHeroTarget(hero, true);
  }

  State Act(Player& hero) override {
    if (hero.IsDead() || hero.OnAvoidAction() || hero.IsSteered()) return State::Failure;
    if (!hero.Target) hero.Target = FindHeroTarget(hero, true);
    if (!hero.Target) {
      // An opponent waits until it sees somebody.
      if (hero.IsEnemy || !Root::Instance()->HUD->AutoCombat) {
        hero.StopNavMesh();
        return State::Failure;
      }
      hero.ActionState = ActionState::Move;
      MoveToPath(hero);
      return State::Running;
    }
    if (hero.Target->IsDead() || hero.Target->Invincible) {
      hero.Target = nullptr;
      return State::Failure;
    }
    return CollectsStartCoin(hero) ? State::Running : State::Success;
  }

  static bool CollectsStartCoin(Player& hero) {
    const Ref<StageSection> section = StageManager::Instance()->CurrentSection();
    if (!section || section->StartSectionCoinList.empty()) return false;
    const Vec3 coin = section->StartSectionCoinList.front()->object->WorldPosition();
    // The followers go along only with a leader that moves.
    hero.ActionState = ActionState::Move;
    hero.PlayLoop("rush");
    hero.LookAtTargetPos(coin);
    WalkTo(hero, coin, hero.MoveSpeed);
    return true;
  }

  static void MoveToPath(Player& hero) {
    if (hero.IsKnockback()) return;
    if (MustRetreat()) return Retreat(hero);
    const Ref<Object> destination = NextDestination();
    hero.PlayLoop(destination ? "rush" : "idle");
    if (!destination) {
      // While the hero's state is Move, the followers would close in on him.
      hero.ActionState = ActionState::Idle;
      return hero.StopNavMesh();
    }
    WalkTo(hero, destination->WorldPosition(), hero.MoveSpeed);
    if (hero.NavMeshAgent->HasPath()) hero.LookAtTargetPos(hero.NavMeshAgent->NextCorner());
    ShowSteps(hero, false);
  }

  // Null when there is nowhere to go: after the last section, before a boss's soul has spoken, and while no enemy
  // can be hit.
  static Ref<Object> NextDestination() {
    const StageManager& stage = *StageManager::Instance();
    const Ref<StageSection> section = stage.CurrentSection();
    if (!section || stage.IsBossDown) return {};
    if (!section->HasNoEnemy()) {
      const bool allInvincible =
          std::ranges::all_of(section->EnemyList, [](const Ref<Player>& enemy) { return !enemy || enemy->Invincible; });
      return allInvincible ? nullptr : section->Destination;
    }
    const auto& sections = stage.SelectedMap->StageSection;
    const std::size_t next = std::size_t(stage.CurrentSectionIndex + 1);
    if (section == sections.back() || next >= sections.size()) return {};
    return section->SectionCoinList.empty() ? sections[next]->Destination : section->SectionCoinList.front()->object;
  }

  // A boss that has beaten the hero is not met again until the player asks for it.
  static bool MustRetreat() {
    const StageManager& stage = *StageManager::Instance();
    const UserData& user = *Root::Instance()->UserData;
    return user.IsChallenging && !user.IsRotatingStage && user.ChallengingStage == user.CurrentSection + 1 &&
           stage.IsNormalStage() && stage.CurrentSection() && stage.CurrentSection()->IsWaveEnded();
  }

  static void Retreat(Player& hero) {
    Root& root = *Root::Instance();
    hero.StopAI();
    hero.StopNavMesh();
    hero.ActionState = ActionState::Idle;
    if (root.IsLoadingStage || !StageManager::Instance()->Lose()) return;
    root.SetCurrentSection(std::max(root.UserData->CurrentSection - 3, 0));
    root.LoadPrevStageAfterTime();
  }
};
REGISTER(HeroTargetFindAction);

}  // namespace kestrune::ai
