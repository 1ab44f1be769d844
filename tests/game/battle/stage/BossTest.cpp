#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/CamController.h"
#include "game/app/Localized.h"
#include "game/app/places/PlaceChanger.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/stage/FinalStageRewardPopup.h"
#include "game/battle/stage/SectionGate.h"
#include "game/battle/stage/StageClose.h"
#include "game/battle/stage/drops/StageBox.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/hud/NewMapEffectPopup.h"
#include "game/hud/automation/UISavingMode.h"
#include "game/net/RemoteData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/RewardWindow.h"
#include "tests/game/battle/stage/StageTest.h"

namespace kestrune {

namespace {

class BossTest : public StageTest {
 protected:
  static void CloseStage() {
    SettleStage();
    LeaveSettledStage();
  }
  bool IsHandedBack() {
    return Time::Scale() == 1 && !root->JoyStick->Locked && root->CamController->IsOriginPriority();
  }
  // Whether a boss has left a chest. The map's own chests lie deeper in the tree.
  bool HasLeftBox() {
    return std::ranges::any_of(stage->object->Children(), [](Object* child) { return bool(child->Get<StageBox>()); });
  }
  void SetChannel(int finalStage) {
    user.SetAccountInfo(UserData::AccountInfoType::Channel, "1");
    ChannelData& channel = root->RemoteData->ChannelDatas.emplace_back();
    channel.ID = 1;
    channel.FinalStage = finalStage;
  }
};

TEST_F(BossTest, EachIntroductionTakesItsTimeSaysItsLineAndHandsEverythingBack) {
  const struct {
    int stage, section, boss, speech;
    float seconds;
  } intros[] = {{0, 4, 2002, 20001, 5.4f}, {3, 4, 2003, 20003, 3},    {7, 4, 2005, 20005, 6},
                {12, 4, 2011, 20007, 3},   {20, 4, 2016, 0, 3},       {0, 9, 2001, 20002, 5.3f},
                {3, 9, 2004, 20004, 5.7f}, {7, 9, 2008, 20006, 4.7f}, {12, 9, 2010, 20008, 5.9f},
                {20, 9, 2017, 0, 3}};
  for (const auto& intro : intros) {
    SCOPED_TRACE(intro.boss);
    Start(intro.stage, intro.section);
    const StageSection& section = Enter(intro.section);
    const double start = Time::RealNow();
    const Player& boss = *section.Boss.at(0);
    EXPECT_EQ(boss.CData->ID, intro.boss);
    ASSERT_TRUE(WaitUntil([&] { return overlay.BossIntro->IsShown(); }));
    EXPECT_TRUE(Time::Scale() == 0 && root->JoyStick->Locked && stage->IsBossStage);
    EXPECT_EQ(boss.BossSpeech->IsShown() ? boss.BossSpeechText->Text() : "",
              intro.speech ? Localized(intro.speech) : "");

    ASSERT_TRUE(WaitUntil([&] { return overlay.StageTimerObj->IsShown(); }));
    EXPECT_NEAR(Time::RealNow() - start, intro.seconds, 0.2);
    EXPECT_TRUE(IsHandedBack() && overlay.BossHealthUI->IsShown());
    EXPECT_FALSE(
        Rect::Of(*overlay.StageTimerObj).WorldArea().Overlaps(Rect::Of(*overlay.BossHealthBar->object).WorldArea()));
    for (const Ref<Player>& each : section.Boss)
      EXPECT_FALSE(each->Invincible || each->OnAnimSequence || each->SkeletonAnim()->RealTime);
  }
}

TEST_F(BossTest, AHeroWhoIsThereBeforeTheBossStillMeetsHim) {
  for (const int section : {4, 9}) {
    Begin(3, section);
    Wait(Frame);
    hero->WarpPos(Section(section).BorderLeft->WorldPosition() + Vec3(3.5f, 0));
    EXPECT_TRUE(WaitUntil([&] { return overlay.StageTimerObj->IsShown(); }));
  }
}

// The near side of a broad boss lies beyond the gate, where the hero cannot go.
TEST_F(BossTest, TheHeroStrikesABossThatStandsAtTheClosedGate) {
  const StageSection& section = StartBossFight(12, 9);
  const Vec3 gate = section.SectionGate.back()->object->WorldPosition();
  Player& boss = *section.Boss.at(0);
  boss.IgnoreKnockback = true;
  boss.HP = boss.EntireHP = 1e12;
  boss.WarpPos(gate + Vec3(0.9f, 0));
  hero->WarpPos(gate + Vec3(0.6f, 0));
  hero->StartAI();
  EXPECT_TRUE(WaitUntil([&] { return boss.HP < boss.EntireHP; }, 3));
}

TEST_F(BossTest, AnIntroductionThatEndsWithItsSceneHandsEverythingBack) {
  Start(0, 9);
  Enter(9);
  ASSERT_TRUE(WaitUntil([] { return Time::Scale() == 0; }));
  stage->object->Destroy();
  Wait(Frame);
  EXPECT_TRUE(IsHandedBack());
}

// The battle runs on for a moment when the pools have been emptied.
TEST_F(BossTest, AnIntroductionEndsWithoutAnErrorWhenItsBossHasGone) {
  for (const auto& [stageNumber, section] : {std::pair(0, 4), {7, 4}, {0, 9}}) {
    SCOPED_TRACE(testing::Message() << stageNumber << " " << section);
    Start(stageNumber, section);
    const Ref<Player> boss = Enter(section).Boss.at(0);
    Wait(2);
    boss->KillSelf();
    ASSERT_TRUE(WaitUntil([&] { return !boss->object->IsShown(); }, 2));
    PoolManager::Instance()->ClearAllPool();
    Wait(4);
  }
}

TEST_F(BossTest, OverlappingCloseUpsKeepTheBattleSpeed) {
  Start(0, 1);
  root->SetTimeScale(2);
  stage->ZoomInToBoss({}, {});
  stage->ZoomInToPlayer(1);
  EXPECT_EQ(Time::Scale(), 0);
  Wait(1.5f);
  EXPECT_EQ(Time::Scale(), 0.25f);
  Wait(2);
  EXPECT_EQ(Time::Scale(), 2);
}

TEST_F(BossTest, AfterAMidBossItsSoulSpeaksAndTheWayGoesOn) {
  user.PlayerLevel = 60;
  StageSection& section = StartBossFight(17, 4);
  user.IsChallenging = true;
  user.ChallengingStage = 4;
  section.Boss[0]->KillSelf();
  EXPECT_FALSE(user.IsChallenging);
  // Whoever leaves now comes back behind the boss.
  EXPECT_EQ(user.CurrentSection, 5);
  EXPECT_TRUE(section.IsWaveEnded() && hero->Invincible && !overlay.StageTimerObj->IsShown());
  ASSERT_TRUE(WaitUntil([&] { return hero->ClearSpeech->IsShown(); }));
  EXPECT_EQ(hero->ClearSpeechText->Text(), Localized(stage->MidBossClearSceneSpeech.at(2).SpeechKey.at(0)));
  EXPECT_TRUE(HasLeftBox());
  ASSERT_TRUE(WaitUntil([&] { return !stage->IsBossSoulAnim; }));
  EXPECT_TRUE(IsHandedBack() && hero->IsAIActive() && !hero->Invincible && stage->Result == Outcome::Open);
}

TEST_F(BossTest, WhatTheHeroSaysOverABossStaysOnALongScreen) {
  Screen::SetSize({720, 1600});
  StartBossFight(0, 9).Boss[0]->KillSelf();
  EXPECT_TRUE(WaitUntil([&] { return hero->ClearSpeech->IsShown(); }));
  const Rectangle paper = Rect::Of(*hero->ClearSpeechText->object->Parent()).WorldArea();
  EXPECT_GE(paper.min.x, root->MainCam->View().min.x);
  EXPECT_LT(paper.min.x, hero->object->WorldPosition().x);
  Screen::SetSize(ReferenceSize);
}

TEST_F(BossTest, AfterAMidBossTheNextContentOpensAtItsOwnExit) {
  user.Tutorial = Tutorial::PetSlot1;
  root->HUD->AutoCombat = true;
  StartBossFight(3, 4).Boss[0]->KillSelf();
  ASSERT_TRUE(WaitUntil([&] { return stage->CurrentSectionIndex == 5; }, 40));
  EXPECT_EQ(user.Tutorial, Tutorial::PetSlot1);
  Section(5).EndWave();
  EXPECT_TRUE(WaitUntil([&] { return user.Tutorial == Tutorial::DragonPieDungeon; }, 40));
}

TEST_F(BossTest, AfterAMidBossThePlayResumesBeforeALessonThatIsStillDue) {
  for (const Tutorial learnt : {Tutorial::Transform, Tutorial::EquipmentBox}) {
    user.Tutorial = learnt;
    StartBossFight(0, 4).Boss[0]->KillSelf();
    EXPECT_EQ(user.CurrentSection, learnt == Tutorial::Transform ? 4 : 5);
  }
}

TEST_F(BossTest, TheLastOfTheBossesClosesTheStageEvenWithoutSpeeches) {
  const std::vector<Ref<Player>> trolls = StartBossFight(7, 9).Boss;
  stage->ClearSceneSpeech.clear();
  trolls.at(2)->HP /= 2;
  Kill({trolls[0], trolls[1]});
  EXPECT_EQ(trolls[2]->HP, trolls[2]->EntireHP);
  EXPECT_EQ(stage->Result, Outcome::Open);
  trolls[2]->KillSelf();
  // Whoever leaves while boss and hero still talk has won, too.
  EXPECT_EQ(std::tuple(user.CurrentStage, user.CurrentSection, user.MaxStage), std::tuple(8, 0, 80));
  ASSERT_TRUE(WaitUntil([&] { return root->IsLoadingStage; }));
  EXPECT_FALSE(root->CamController->IsOriginPriority()) << "his soul has the last word";
  EXPECT_FALSE(HasLeftBox());
}

TEST_F(BossTest, OneOfTheBossesWhoFallsBeforeTheHeroIsThereClosesNothing) {
  Start(7, 8);
  const std::vector<Ref<Player>> trolls = Section(9).Boss;
  trolls.at(0)->KillSelf();
  EXPECT_EQ(stage->Result, Outcome::Open);
  EXPECT_FALSE(trolls[1]->IsDead() || trolls[2]->IsDead());
}

TEST_F(BossTest, ATimeOutGoesThreeSectionsBackAndNothingChangesThatAfterwards) {
  StageSection& section = StartBossFight(0, 9);
  Wait(179);
  EXPECT_EQ(stage->Result, Outcome::Open);
  ASSERT_TRUE(WaitUntil([&] { return root->IsLoadingStage; }, 3));
  EXPECT_TRUE(section.Boss[0]->Invincible);
  Kill({section.Boss[0], hero});
  Wait(1.5f);
  EXPECT_EQ(std::tuple(user.CurrentStage, user.CurrentSection, user.ChallengingStage), std::tuple(0, 6, 9));
  EXPECT_TRUE(user.IsChallenging);
  EXPECT_EQ(overlay.DieMessage->Child(0)->Get<Label>()->Text(), Localized(100091));
}

TEST_F(BossTest, TheBannerOfANewMapComesOnceWhereEachMapEnds) {
  Start(0, 1);
  std::vector<int> banners;
  for (const int cleared : {0, 2, 2, 4, 6, 11, 19, 49}) {
    root->IsLoadingStage = false;
    root->SetCurrentStage(cleared);
    CloseStage();
    if (!root->IsLoadingStage) banners.push_back(cleared);
    EXPECT_EQ(user.CurrentStage, std::min(cleared + 1, 49));
  }
  EXPECT_EQ(banners, (std::vector{2, 6, 11, 19, 49}));
}

TEST_F(BossTest, TheNextStageComesAlsoWhenItsBannerIsHiddenWithTheOtherWindows) {
  Start(2, 9);
  CloseStage();
  ContentUI& windows = ContentUI::Instance();
  ASSERT_TRUE(WaitUntil([&] {
    Tasks::WaitForWorkers();
    return IsOpen(windows.NewMapEffectPopup);
  }));
  Wait(0.5f);
  EXPECT_FALSE(root->IsLoadingStage);
  windows.object->Hide();
  Wait(0.1f);
  EXPECT_TRUE(root->IsLoadingStage && !windows.NewMapEffectPopup);
}

TEST_F(BossTest, TheChannelsLastStagePaysOnceAndThenTheMapsTakeTurns) {
  SetChannel(130);
  root->RemoteData->FinalStageDia = 3000;
  Start(12, 9);
  const auto rubies = user.Dia;
  CloseStage();
  EXPECT_EQ(std::tuple(user.CurrentStage, user.CurrentSection, user.RotateStage, user.ChallengingStage),
            std::tuple(12, 0, 0, 9));
  EXPECT_TRUE(user.IsRotatingStage && user.IsChallenging && !root->IsLoadingStage);
  const auto isOffered = [] {
    Tasks::WaitForWorkers();
    return IsOpen(ContentUI::Instance().FinalStageRewardPopup);
  };
  ASSERT_TRUE(WaitUntil(isOffered));
  // In power saving mode the game goes on without an answer, and asks again after the next boss.
  root->HUD->ActivatePowerSaveMode();
  ASSERT_TRUE(WaitUntil([&] { return root->IsLoadingStage; }, 1));
  PlaceChanger::Of(*root).StopAllRoutines();
  root->IsLoadingStage = false;
  root->HUD->UISavingMode->Leave();
  CloseStage();
  ASSERT_TRUE(WaitUntil(isOffered));
  ContentUI::Instance().FinalStageRewardPopup->OnBackButtonPressed();
  Wait(2);
  root->HUD->RewardWindow->CloseBtn->Press();
  EXPECT_TRUE(root->IsLoadingStage && user.MaxStageRewardGet);
  for (const int map : {2, 3, 0}) {
    CloseStage();
    EXPECT_EQ(user.RotateStage, map);
  }
  EXPECT_EQ(user.Dia, rubies + 3000);

  // The server has added stages: the way goes on.
  root->RemoteData->ChannelDatas.front().FinalStage = 140;
  CloseStage();
  EXPECT_EQ(std::tuple(user.CurrentStage, user.IsRotatingStage, user.RotateStage), std::tuple(13, false, 0));
}

}  // namespace

}  // namespace kestrune
