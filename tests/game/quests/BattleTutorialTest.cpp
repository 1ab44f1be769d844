#include <gtest/gtest.h>

#include <memory>

#include "engine/base/Log.h"
#include "engine/base/Settings.h"
#include "engine/draw/Input.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/TouchLock.h"
#include "game/app/Root.h"
#include "game/app/device/DeviceSettings.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/stage/TransformationTotem.h"
#include "game/battle/stage/TutorialTrigger.h"
#include "game/battle/stage/tutorial/GuidedStep.h"
#include "game/battle/units/Player.h"
#include "game/hud/HUD.h"
#include "game/hud/automation/UISavingMode.h"
#include "game/quests/NavigatorHand.h"
#include "game/quests/UIGuideTutorial.h"
#include "game/quests/guides/GuideTutorialNPC.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"
#include "harness/AutoPlayer.h"
#include "harness/BootedGame.h"
#include "harness/StagePlay.h"

namespace kestrune {

namespace {

class BattleTutorialTest : public testing::Test {
 protected:
  ~BattleTutorialTest() override { EXPECT_EQ(Log::ErrorCount(), errors); }

  static Root& Game() { return *Root::Instance(); }
  static Tutorial Step() { return Game().UserData->Tutorial; }
  static void Wait(float seconds) {
    BootedGame::RunUntil([] { return false; }, seconds);
  }
  static RoutineHandle Start(Routine routine) {
    const Ref<Object> holder = Object::Make("Player");
    holder->Keep();
    return holder->Add<Button>()->StartRoutine(std::move(routine));
  }
  static void Run(Routine routine) {
    const RoutineHandle run = Start(std::move(routine));
    ASSERT_TRUE(BootedGame::RunUntil([&run] { return run.IsDone(); }, 60));
  }
  // A player of an hour, at that step and in that section.
  void Begin(Tutorial step, int stage, int section) {
    if (!Root::Instance()) Run(game.Play("ready-hour"));
    SaveManager::SetValue(Game().UserData->Tutorial, step, UserData::DataType::Quest);
    Run(StagePlay::GoTo(stage, section));
    // Until the start of the stage is over.
    Wait(1.2f);
  }
  // Presses what the guide points at, or closes what it says.
  static void PressOn() {
    UIGuideTutorial& guide = *Game().TutorialUI;
    BootedGame::RunUntil([&] { return guide.IsHandActive() || guide.TutorialNPC->object->IsShown(); }, 8);
    Wait(1);
    guide.IsHandActive() ? guide.TargetButton()->Press() : guide.TutorialNPC->Deactivate();
  }
  // The screen goes dark after three minutes, and the hero fights on.
  static void ExpectToBeLeftAlone() {
    DeviceSettings::PowerSave.Set(1);
    EXPECT_TRUE(BootedGame::RunUntil([] { return Game().HUD->IsSaveMode; }, 200));
    const auto kills = Game().UserData->KillCount;
    EXPECT_TRUE(BootedGame::RunUntil([kills] { return Game().UserData->KillCount > kills; }, 60));
    EXPECT_FALSE(Game().IsOnTutorial || TouchLock::IsOn() || Game().TutorialUI->IsHandActive());
    Game().HUD->UISavingMode->Leave();
    DeviceSettings::PowerSave.Delete();
  }
  void KillAndRestart() {
    Game().SaveManger->Save(true);
    world.reset();
    world = std::make_unique<World>();
    BootedGame::Start();
    ASSERT_TRUE(BootedGame::RunUntil([] { return BootedGame::IsIn("Stage"); }));
  }

  const int errors = Log::ErrorCount();
  BootedGame game;
  AutoPlayer player;
  std::unique_ptr<World> world = std::make_unique<World>();
};

TEST_F(BattleTutorialTest, AStepStartsOnlyForWhoIsBelowItAndOnlySomeBannersSendTheHand) {
  const struct {
    Tutorial from, to;
    int stage, section;
    bool hand;
  } cases[] = {{Tutorial::GoblinDungeon, Tutorial::SkillSlot1, 1, 6, true},
               {Tutorial::DragonSkinDungeon, Tutorial::DragonSkinDungeon, 1, 6, false}};
  for (const auto& [from, to, stage, section, hand] : cases) {
    Begin(from, stage, section);
    Game().HUD->NavigatorHand->object->Hide();
    Run(StagePlay::EnterSection(section + 1));
    Wait(5);
    EXPECT_EQ(Step(), to);
    EXPECT_EQ(Game().HUD->NavigatorHand->object->IsShown(), hand);
  }
  StageManager::Instance()->CurrentSection()->TriggerTutorial(Tutorial::SkillSlot2);
  Wait(5);
  EXPECT_EQ(Step(), Tutorial::SkillSlot2);
  EXPECT_FALSE(Game().HUD->NavigatorHand->object->IsShown());
}

TEST_F(BattleTutorialTest, AGuidedStepWaitsForWindowsAndOneWithoutAGuideLetsTheBattleGoOn) {
  Begin(Tutorial::UpgradeBox, 0, 7);
  Game().HUD->DailyQuestButton->Press();
  StageManager::Instance()->CurrentSection()->TriggerTutorial(Tutorial::HeroSkill);
  Wait(1);
  EXPECT_EQ(Step(), Tutorial::UpgradeBox);
  EXPECT_FALSE(StagePlay::Hero().IsAIActive());
  ContentUI::Instance().DeactivateDailyQuest();
  Wait(0.1f);
  EXPECT_EQ(Step(), Tutorial::HeroSkill);
  EXPECT_TRUE(StagePlay::Hero().IsAIActive() && !Game().IsOnTutorial);
}

TEST_F(BattleTutorialTest, InPowerSavingTheHeroWalksOnAndTheStepComesAtALaterExit) {
  Begin(Tutorial::Costume, 2, 3);
  Game().HUD->ActivatePowerSaveMode();
  Run(StagePlay::EnterSection(4));
  EXPECT_EQ(Step(), Tutorial::Costume);
  EXPECT_TRUE(StagePlay::Hero().IsAIActive());
  Game().HUD->UISavingMode->Leave();
  Run(StagePlay::BossFight());
  const StageManager& stage = *StageManager::Instance();
  StagePlay::Hero().WarpPos(stage.CurrentSection()->TutorialTrigger->object->WorldPosition());
  StagePlay::KillBosses();
  EXPECT_TRUE(BootedGame::RunUntil([] { return Step() == Tutorial::UpgradeClass; }, 60));
  EXPECT_FALSE(stage.IsBossDown);
}

TEST_F(BattleTutorialTest, AGuideThatIsLeftAloneWithdrawsHoweverFarItWasFollowed) {
  using enum Tutorial;
  for (const Tutorial step : {Stat, Transform, EquipmentBox, UpgradeBox, Pet, UpgradeClass})
    for (const int presses : {0, 1, 2}) {
      SCOPED_TRACE(int(step) * 10 + presses);
      Begin(Tutorial(int(step) - 1), 0, 6);
      StageManager::Instance()->CurrentSection()->TriggerTutorial(step);
      for (int i = 0; i < presses; ++i) PressOn();
      ExpectToBeLeftAlone();
      // Only a player who has not begun to follow the guide gets the same step again.
      EXPECT_EQ(Step() < step, presses == 0);
    }
}

TEST_F(BattleTutorialTest, AStepThatComesAgainGivesNothingTwice) {
  Begin(Tutorial::TransformDone, 0, 6);
  const int boxes = Game().UserData->ItemBox;
  const HUD& hud = *Game().HUD;
  for (int times = 0; times < 2; ++times) {
    hud.NavigatorHand->ShowWayTo(*hud.HeroButton->object, 0);
    StageManager::Instance()->CurrentSection()->TriggerTutorial(Tutorial::EquipmentBox);
    Wait(0.7f);
    EXPECT_EQ(Step(), Tutorial::EquipmentBox);
    EXPECT_FALSE(hud.NavigatorHand->object->IsShown()) << "beside the guide's own hand";
    EXPECT_EQ(Game().UserData->ItemBox, boxes + 10);
    WithdrawGuide();
    // The player may go on with another device, which has other settings.
    Settings::DeleteAll();
  }
}

TEST_F(BattleTutorialTest, TheDragonsLessonWaitsForWindowsAndForNobodyWhoIsAway) {
  const auto wakeDragon = [] {
    Run(StagePlay::EnterSection(2));
    ASSERT_TRUE(BootedGame::RunUntil([] { return Time::Scale() == 1; }));
    Game().HUD->DailyQuestButton->Press();
    StagePlay::Hero().WarpPos(StageManager::Instance()->CurrentSection()->TransformationTotem->object->WorldPosition());
    ASSERT_TRUE(BootedGame::RunUntil([] { return Time::Scale() == 0; }, 10));
  };
  Begin(Tutorial::Transform, 0, 2);
  wakeDragon();
  Input::Add({.kind = InputEvent::Kind::KeyDown, .key = Key::Back});
  Wait(0.1f);
  EXPECT_TRUE(Game().TutorialUI->IsHandActive());

  ExpectToBeLeftAlone();
  EXPECT_EQ(Step(), Tutorial::Transform);

  // Whoever closes the game instead of tapping is told again.
  for (int times = 0; times < 2; ++times) {
    KillAndRestart();
    wakeDragon();
    Game().HUD->ContentUI->CloseAllContent();
    Wait(0.1f);
    EXPECT_EQ(Step(), Tutorial::Transform);
  }
  Game().TutorialUI->TargetButton()->Press();
  EXPECT_EQ(Step(), Tutorial::TransformDone);
}

TEST_F(BattleTutorialTest, TheHandPassesOverAnUpgradeThatCannotBePaid) {
  Begin(Tutorial::EquipmentBox, 0, 5);
  Game().AddGold(-Game().UserData->Gold);
  SaveManager::SetValue(Game().UserData->BoxLevelExp, 0, UserData::DataType::UserInfo);
  StageManager::Instance()->CurrentSection()->TriggerTutorial(Tutorial::UpgradeBox);
  Wait(0.1f);
  Game().TutorialUI->TargetButton()->Press();
  EXPECT_FALSE(Game().IsOnTutorial || TouchLock::IsOn());
  EXPECT_TRUE(StagePlay::Hero().IsAIActive());
}

TEST_F(BattleTutorialTest, NoHandFliesToTheMainScreensButtonsInADungeon) {
  Begin(Tutorial::GoblinDungeon, 1, 6);
  NavigatorHand& hand = *Game().HUD->NavigatorHand;
  hand.object->Hide();
  StageManager::Instance()->CurrentSection()->TriggerTutorial(Tutorial::SkillSlot1);
  Game().DungeonIdx = 0;
  Game().LoadStage(true, false);
  // Until the banner has gone.
  Wait(8);
  ASSERT_TRUE(StageManager::Instance()->IsDungeon);
  EXPECT_FALSE(hand.object->IsShown());
}

TEST_F(BattleTutorialTest, KilledOnTheWayToTheFirstClassThePlayerGoesOn) {
  Begin(Tutorial::Costume, 2, 3);
  StageManager::Instance()->CurrentSection()->TriggerTutorial(Tutorial::UpgradeClass);
  Wait(1);
  Game().TutorialUI->TargetButton()->Press();
  ASSERT_TRUE(Game().IsOnTutorial && TouchLock::IsOn());
  KillAndRestart();
  EXPECT_GE(Step(), Tutorial::UpgradeClass);
  const int kills = Game().UserData->DailyKillCount;
  EXPECT_TRUE(BootedGame::RunUntil([kills] { return Game().UserData->DailyKillCount > kills; }, 60));
  EXPECT_FALSE(Game().IsOnTutorial || TouchLock::IsOn());
}

TEST_F(BattleTutorialTest, KilledInTheMiddleOfEachGuidedStepThePlayerGoesOn) {
  Run(AutoPlayer::StartNewGame());
  std::vector<Tutorial> killedAt;
  for (;;) {
    bool isGuided = false;
    player.OnGuidedStep = [&] { isGuided = killedAt.empty() || Step() > killedAt.back(); };
    Start(player.PlayUntil([] { return false; }));
    const bool goesOn = BootedGame::RunUntil([&] { return isGuided || Game().UserData->MaxStage > 10; }, 400);
    player.OnGuidedStep = [] {};
    ASSERT_TRUE(goesOn) << "stuck at step " << int(Step());
    if (!isGuided) break;
    killedAt.push_back(Step());
    // The worst moment: the step has been saved, and its chain of buttons has only begun.
    ASSERT_NO_FATAL_FAILURE(KillAndRestart());
  }
  using enum Tutorial;
  for (const Tutorial step : {Stat, Transform, EquipmentBox, UpgradeBox, Pet})
    EXPECT_EQ(std::ranges::count(killedAt, step), 1) << int(step);
}

}  // namespace

}  // namespace kestrune
