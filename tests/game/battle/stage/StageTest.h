#pragma once

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "game/battle/stage/MapData.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/Player.h"
#include "game/data/records/CharacterData.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"
#include "game/state/SaveManager.h"
#include "tests/game/GameTest.h"

namespace kestrune {

// A real stage in a running game, for a player who is past the tutorial. Whatever fails inside a frame fails the test.
class StageTest : public GameTest {
 protected:
  using Outcome = StageManager::Outcome;
  static constexpr float Frame = 1 / 60.0f;

  StageTest() {
    Random::Seed(1);
    user.Tutorial = Tutorial::EquipmentSlot;
    root->HUD->ActivateStageContent(true);
  }
  ~StageTest() override { EXPECT_EQ(Log::ErrorCount(), errors); }

  // Only the hero's team is there; the first waves come in a moment.
  void Begin(int stageNumber, int section) {
    if (stage) stage->object->Destroy();
    root->HUD->StageUI->StopStageTimer();
    root->IsLoadingStage = false;
    root->SetCurrentStage(stageNumber);
    root->SetCurrentSection(section);
    stage = Template::Find("Scene/Stage")->Make<StageManager>();
    stage->StartStage(false);
    hero = stage->Hero;
  }
  // With the team and the first waves there. Nobody acts until a test starts their AI.
  void Start(int stageNumber, int section) {
    Begin(stageNumber, section);
    Wait(2.1f);
    stage->StopAllAI();
    for (const Ref<StageSection>& each : stage->SelectedMap->StageSection)
      for (const Ref<Player>& enemy : each->EnemyList) enemy->StopAI();
  }

  StageSection& Section(int index) { return *stage->SelectedMap->StageSection.at(index); }
  // Puts the hero into the trigger of that section.
  StageSection& Enter(int index, float seconds = 1) {
    hero->WarpPos(Section(index).BorderLeft->WorldPosition() + Vec3(3.5f, 0));
    EXPECT_TRUE(WaitUntil([&] { return stage->CurrentSectionIndex == index; }, seconds));
    return Section(index);
  }
  StageSection& StartBossFight(int stageNumber, int section) {
    Start(stageNumber, section);
    Enter(section);
    EXPECT_TRUE(WaitUntil([&] { return overlay.StageTimerObj->IsShown(); }));
    return Section(section);
  }
  static void Kill(std::vector<Ref<Player>> units) {
    for (const Ref<Player>& unit : units) unit->KillSelf();
  }

  template <class Condition>
  static bool WaitUntil(Condition condition, float seconds = 15) {
    for (; seconds > 0 && !condition(); seconds -= Frame) Wait(Frame);
    return condition();
  }

  const int errors = Log::ErrorCount();
  UserData& user = *root->UserData;
  StageUI& overlay = *root->HUD->StageUI;
  Ref<StageManager> stage;
  Ref<Player> hero;
};

}  // namespace kestrune
