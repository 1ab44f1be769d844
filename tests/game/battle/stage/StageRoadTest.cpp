#include <set>

#include "engine/base/Random.h"
#include "game/battle/stage/MapData.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/Player.h"
#include "game/hud/NewMapEffectPopup.h"
#include "game/hud/StageUI.h"
#include "game/state/SaveManager.h"
#include "server/seed/Hero.h"
#include "tests/game/PlayedGameTest.h"

namespace kestrune {

namespace {

class StageRoadTest : public PlayedGameTest {
 protected:
  static int Progress() { return User().CurrentStage * 10 + User().CurrentSection; }
  static StageManager& Stage() { return *StageManager::Instance(); }
  static bool IsPlaying() { return BootedGame::IsIn("Stage") && !Stage().Boss.empty(); }

  // No section may take longer than a minute, its scenes included.
  void PlayTo(int progress) {
    while (Progress() < progress) {
      const int from = Progress();
      const auto hasMoved = [&] {
        if (IsOpen(ContentUI::Instance().NewMapEffectPopup)) banners.insert(User().CurrentStage);
        return Progress() != from;
      };
      ASSERT_TRUE(BootedGame::RunUntil(hasMoved, 60)) << "stuck at " << from;
      ASSERT_EQ(Progress(), from + 1);
    }
  }

  std::set<int> banners;
};

TEST_F(StageRoadTest, AGrownHeroPlaysTenStagesLosesTwiceAndResumesAfterARestart) {
  Random::Seed(1);
  ASSERT_NO_FATAL_FAILURE(Boot("ready-hour"));
  Root* root = Root::Instance();
  GrowHero(*root, 300, 0);
  User().MaxStage = 0;
  User().NewMapQuestDone.assign(User().NewMapQuestDone.size(), 0);
  for (int topic = 0; topic < int(UserData::DataType::Account); ++topic)
    SaveManager::AddChangedDataType(UserData::DataType(topic));
#define ASSET(Grant, Name, Field, Type, Start) SaveManager::AddChangedAssetType(Item::Name);
  CURRENCIES(ASSET)
#undef ASSET
  Stage().Lose();
  root->SetCurrentStage(0);
  root->SetCurrentSection(0);
  root->LoadStage(false, false);

  // A fall in the second half of a stage.
  ASSERT_NO_FATAL_FAILURE(PlayTo(17));
  Stage().Hero->KillSelf();
  ASSERT_TRUE(BootedGame::RunUntil([] { return Progress() == 15; }));

  // A boss that outlasts its time waits as a challenge.
  ASSERT_NO_FATAL_FAILURE(PlayTo(24));
  ASSERT_TRUE(BootedGame::RunUntil([root] { return root->HUD->StageUI->StageTimerObj->IsShown(); }));
  Stage().Boss.at(0)->Invincible = Stage().Hero->Invincible = true;
  ASSERT_TRUE(BootedGame::RunUntil([] { return Progress() == 21; }, 200));
  ASSERT_TRUE(BootedGame::RunUntil(IsPlaying));
  EXPECT_TRUE(root->HUD->StageUI->ChallengeStageBtn->IsShown());
  root->HUD->StageUI->LoadChallengeStage();
  ASSERT_TRUE(BootedGame::RunUntil([] { return Progress() == 24; }));

  ASSERT_NO_FATAL_FAILURE(PlayTo(102));
  EXPECT_EQ(banners, (std::set{3, 7}));
  EXPECT_EQ(User().MaxStage, 102);

  // What is still in the air arrives, and is there once after the restart.
  Stage().StopAllAI();
  Stage().Hero->Invincible = true;
  BootedGame::RunUntil([] { return false; }, 8);
  const auto owned = [] { return std::tuple(User().Gold, User().ItemBox, User().DroppedItemList); };
  const auto before = owned();
  root->SaveManger->Save(true);
  ASSERT_NO_FATAL_FAILURE(Boot("ready-hour"));
  EXPECT_EQ(std::pair(Progress(), Stage().CurrentSectionIndex), std::pair(102, 1));
  EXPECT_EQ(owned(), before);
  ASSERT_NO_FATAL_FAILURE(PlayTo(104));
}

}  // namespace

}  // namespace kestrune
