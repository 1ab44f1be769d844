/*
 * Checks when the buttons of the HUD are unlocked, by tutorial step, level, channel or server, and
 * what follows: a banner, a dot, a guide or the hand that points at the new button. Unlocking runs
 * over time, with an animation that blocks touches and banners that come one after another, so
 * many tests wait before they look. A test writes step, level or channel into user first and then
 * calls the check that reads them.
 */
#include "engine/ui/TouchLock.h"
#include "game/battle/stage/tutorial/ContentUnlock.h"
#include "game/data/records/TutorialQuestData.h"
#include "game/quests/NavigatorHand.h"
#include "game/quests/UIGuideTutorial.h"
#include "game/shop/gifts/NotiRewardPopup.h"
#include "game/ui/ContentAlertWindow.h"
#include "tests/game/hud/HudTest.h"

namespace kestrune {

namespace {

using testing::ElementsAre;

using HudUnlocks = HudTest;

TEST_F(HudUnlocks, EachButtonOpensAtItsStepOrLevel) {
  const struct {
    Ref<Object> lock;
    int step, level;
  } cases[] = {{hud->HeroButtonLock, 3, 1},     {hud->FarmingButtonLock, 3, 1}, {hud->DragonButtonLock, 4, 1},
               {hud->EquipmentBoxLock, 6, 1},   {hud->SummonButtonLock, 9, 1},  {hud->ShopButtonLock, 9, 1},
               {hud->DungeonButtonLock, 10, 1}, {hud->GuildButtonLock, 24, 1},  {hud->TownButtonLock, 25, 1},
               {hud->OfflineButtonLock, 0, 10}, {hud->PVPButtonLock, 0, 30},    {hud->WorldBossButtonLock, 0, 45},
               {hud->TowerButtonLock, 0, 50}};
  for (const auto& [lock, step, level] : cases)
    for (const int missing : {0, 1}) {
      // Rows that depend on a level have step 0, which must not become -1.
      user.Tutorial = Tutorial(std::max(step - missing, 0));
      user.PlayerLevel = level - missing;
      hud->CheckTutorial();
      EXPECT_EQ(Shown(lock), missing == 1) << lock->Name;
    }
}

TEST_F(HudUnlocks, ThePlayersStepCatchesUpWithHisStageAndNeverGoesBack) {
  const auto rows = root->GameData->TableDataDic<TutorialQuestData>();
  // Takes the section at which the row for Pet begins. The result of the search is followed
  // without a test, so the table must hold that row.
  user.CurrentSection = std::ranges::find(rows, Tutorial::Pet, &TutorialQuestData::Tutorial)->Stage;
  hud->CheckTutorial();
  EXPECT_GE(user.Tutorial, Tutorial::Pet);
  EXPECT_FALSE(Shown(hud->SummonButtonLock));
  // Reaching the step starts the offer, which lasts 28 days or 2,419,200 seconds from now.
  constexpr int OfferSeconds = 28 * 24 * 3600;
  EXPECT_EQ(user.Time_FirstBuyChar, std::to_string(root->TimeManager->NowTime + OfferSeconds));
  // This step lies ahead of what the section gives and has to be kept. An offer that ran out long
  // ago must not start again either.
  user.Tutorial = Tutorial::Temple;
  user.Time_FirstBuyChar = "0";
  hud->CheckTutorial();
  EXPECT_EQ(user.Tutorial, Tutorial::Temple);
  EXPECT_EQ(user.Time_FirstBuyChar, "0");
}

TEST_F(HudUnlocks, TheServerAndTheDefaultChannelKeepContentsShut) {
  root->RemoteData->DungeonLock = true;
  // The lock set by the server counts only while ApplyContentLockInLive is on. The second pass
  // also shows that a dungeon opened before is shut again.
  for (const bool inLive : {false, true}) {
    root->RemoteData->ApplyContentLockInLive = inLive;
    hud->UnlockDungeon(false);
    EXPECT_EQ(Shown(hud->DungeonButtonLock), inLive);
  }
  // Channel -1 is the default one, in which the arena and the world boss stay shut even when they
  // are unlocked directly.
  user.SetAccountInfo(UserData::AccountInfoType::Channel, "-1");
  hud->UnlockPVP(false);
  hud->UnlockWorldBoss(false);
  EXPECT_TRUE(Shown(hud->PVPButtonLock) && Shown(hud->WorldBossButtonLock));
}

TEST_F(HudUnlocks, WhatNeedsAChannelOpensForAHighLevelWhenTheDefaultOneIsLeft) {
  user.CurrentSection = 10;
  user.SetAccountInfo(UserData::AccountInfoType::Channel, "-1");
  // Passes the arena's level of 30 while still in the default channel, so its opening has to be
  // made up for when the channel changes.
  for (const int level : {30, 40}) {
    user.PlayerLevel = level;
    hud->CheckLevelContentOpen();
  }
  EXPECT_NE(hud->ContentAlert->Text->Text(), Localized(100110));

  user.SetAccountInfo(UserData::AccountInfoType::Channel, "1");
  // The first check in the new channel announces the arena and the second stays silent. The seven
  // seconds let the first banner end, so that it is not mistaken for a new one.
  for (const bool announced : {true, false}) {
    hud->CheckDefaultChannel(true);
    EXPECT_EQ(Shown(hud->ContentAlert), announced);
    Wait(7);
    EXPECT_FALSE(Shown(hud->PVPButtonLock));
  }
  // At level 40 the world boss is still shut, as it needs 45.
  EXPECT_TRUE(Shown(hud->WorldBossButtonLock));
}

TEST_F(HudUnlocks, AGuideLeadsThroughEachOfTheFirstContents) {
  MakeWindows();
  const struct {
    void (HUD::*unlock)(bool);
    Tutorial step;
    std::vector<std::string> buttons;
  } cases[] = {{&HUD::UnlockHero, Tutorial::Stat, {"HeroButton", "RaiseBtn"}},
               {&HUD::UnlockDragon, Tutorial::Transform, {"DragonButton", "LevelUpDirectBtn"}},
               {&HUD::UnlockSummon, Tutorial::Pet, {"SummonButton", "SummonButtons1"}},
               {&HUD::UnlockEquipmentBox, Tutorial::EquipmentBox, {"EquipmentBoxButton", "CreateAutoBtn", "StartBtn"}}};
  UIGuideTutorial& guide = *root->TutorialUI;
  for (const auto& [unlock, step, buttons] : cases) {
    user.Tutorial = step;
    root->IsOnTutorial = true;
    (*hud.*unlock)(true);
    Wait(1.3f);
    // The hand must be on the named button before each press, and the press has to move it on to
    // the next name.
    for (const std::string& name : buttons) {
      ASSERT_TRUE(guide.IsHandActive()) << name;
      EXPECT_EQ(guide.TargetButton()->object->Name, name);
      guide.TargetButton()->Press();
      Wait(0.1f);
    }
    // The guide to the dragon ends by itself with its last button.
    if (step == Tutorial::Transform) EXPECT_FALSE(root->IsOnTutorial);
    guide.ReleaseTutorial();
    content->CloseAllContent();
  }
}

TEST_F(HudUnlocks, TouchesComeBackHoweverTheAnimationEnds) {
  // Three ways in which the animation never reaches its end: it stands still, its track is
  // removed, or its parent is hidden.
  const std::function<void()> mishaps[] = {[this] { hud->DragonButtonUnlockAnim->TimeScale = 0; },
                                           [this] { hud->DragonButtonUnlockAnim->Clear(); },
                                           [this] { hud->AllContent->Hide(); }};
  for (const auto& mishap : mishaps) {
    hud->UnlockDragon(true);
    // Takes the guide's part out of the picture, so that the touch lock checked next belongs to
    // the animation. The second call does the same for a guide that began after the unlock.
    root->TutorialUI->ReleaseTutorial();
    EXPECT_TRUE(TouchLock::IsOn() && Shown(hud->DragonButtonLock));
    mishap();
    // Touches must be back within about five seconds even if the animation never reports its end.
    Wait(5.1f);
    root->TutorialUI->ReleaseTutorial();
    EXPECT_FALSE(TouchLock::IsOn() || Shown(hud->DragonButtonLock));
  }
}

TEST_F(HudUnlocks, ALevelOpensItsContentOnceAndTheHandShowsTheWay) {
  user.PlayerLevel = 9;
  hud->UpdateExp(hud->GetMaxExp());
  EXPECT_EQ(hud->ContentAlert->Text->Text(), Localized(102029));
  // Offline time begins ten minutes before the start of the test, so there is something to collect
  // at once.
  EXPECT_EQ(user.OfflineTime, std::to_string(RunningGame::StartTime - 600));
  Wait(7);
  EXPECT_FALSE(Shown(hud->OfflineButtonLock));
  EXPECT_TRUE(hud->NavigatorHand->Light->IsShownInTree());
  // Goes from level 10 to 11, where nothing opens, so no banner may come again.
  hud->UpdateExp(hud->GetMaxExp());
  EXPECT_FALSE(Shown(hud->ContentAlert));

  const std::pair<int, std::string> flags[] = {{30, "PVP"},   {40, "Fishing"},     {45, "WorldBoss"},
                                               {50, "Tower"}, {55, "DragonRelic"}, {60, "Cook"}};
  for (const auto& [level, flag] : flags) {
    // Asking for a missing flag creates it as false, so the later true comes from the check of
    // this level.
    EXPECT_FALSE(user.ContNewDic[flag]);
    user.PlayerLevel = level;
    hud->CheckLevelContentOpen();
    EXPECT_TRUE(user.ContNewDic[flag]) << flag;
  }
  Wait(3);
  for (const Ref<Object>& dot : {hud->ArenaNewDot, hud->WorldBossNewDot, hud->TowerNewDot, hud->DragonNewDot})
    EXPECT_TRUE(Shown(dot)) << dot->GetInParents<Button>()->object->Name;
}

TEST_F(HudUnlocks, AStepThatOpensAFreeDrawLightsTheShop) {
  for (int UserData::* taken : {&UserData::PackFree, &UserData::EventPackFree, &UserData::CostumeFree,
                                &UserData::RuneFree, &UserData::JewelFree})
    user.*taken = 1;
  user.DragonTear = 0;
  const std::pair<Tutorial, int UserData::*> draws[] = {{Tutorial::Costume, &UserData::CostumeFree},
                                                        {Tutorial::DragonSwordRune, &UserData::RuneFree},
                                                        {Tutorial::EquipmentSlot, &UserData::JewelFree}};
  for (const auto& [step, taken] : draws) {
    // One draw at a time is free, and it must not light the shop until its step is announced.
    user.*taken = 0;
    for (const bool isOpen : {false, true}) {
      // Both arms need the same type, so the result of AnnounceContent is cast away to match the
      // check, which returns nothing.
      isOpen ? void(AnnounceContent(step)) : hud->CheckShopNotice();
      Step();
      EXPECT_EQ(Shown(hud->ShopNotice), isOpen) << int(step);
    }
    user.*taken = 1;
  }
}

TEST_F(HudUnlocks, TheDragonSwordCountsFromItsStepOn) {
  const std::string power = hud->CombatPower->Text();
  AnnounceContent(Tutorial::DragonSword);
  EXPECT_NE(hud->CombatPower->Text(), power);
}

TEST_F(HudUnlocks, WhatOpensInAClosedTownIsAnnouncedWithTheTown) {
  // While the town is shut, neither the two dragons nor what opens at levels 40 and 60 may bring a
  // banner; all of it is kept for the town's own opening.
  hud->TownButtonLock->Show();
  std::vector<ItemData> rewards;
  for (const int dragon : {700007, 700008}) root->SetRewardItemDatas(dragon, 1, rewards);
  for (const int level : {40, 60}) {
    user.PlayerLevel = level;
    hud->CheckLevelContentOpen();
  }
  EXPECT_FALSE(Shown(hud->ContentAlert));

  std::vector<std::string> banners;
  // Each round reads a banner and waits for the next one. The limit of 9 ends the loop if the
  // banners never stop.
  for (AnnounceContent(Tutorial::Lumbery); Shown(hud->ContentAlert) && banners.size() < 9; Wait(5.5f))
    banners.emplace_back(hud->ContentAlert->Text->Text());
  EXPECT_THAT(banners, ElementsAre(Localized(100127), Localized(100103), Localized(100104), Localized(102028)));
}

TEST_F(HudUnlocks, TheHandWaitsWhileAWindowCoversWhatItPointsAt) {
  const NavigatorHand& hand = *hud->NavigatorHand;
  ASSERT_TRUE(hud->NavigatorHand->ShowWayTo(*hud->DungeonButton->object, 1));
  Wait(3);
  // The hand has to vanish under the window but remember its target, so that it comes back by
  // itself once the window is gone.
  hud->ContentUI->object->Show();
  Wait(1);
  EXPECT_FALSE(hand.object->IsShown());
  hud->ContentUI->object->Hide();
  Wait(3);
  EXPECT_TRUE(hand.object->IsShown() && hand.Light->IsShownInTree());
}

TEST_F(HudUnlocks, NoHandPointsAtAButtonThatADungeonHides) {
  ASSERT_TRUE(hud->NavigatorHand->ShowWayTo(*hud->DungeonButton->object, 1));
  // Dungeon mode hides the button the hand points at. New contents still open at their levels, as
  // the arena does at 30, but without the hand.
  hud->SetGameUIDungeonMod();
  for (const int level : {10, 30}) {
    user.PlayerLevel = level;
    hud->CheckLevelContentOpen();
    Wait(7);
    EXPECT_FALSE(Shown(hud->NavigatorHand)) << level;
  }
  EXPECT_FALSE(Shown(hud->PVPButtonLock));
}

TEST_F(HudUnlocks, TheChannelsButtonsAppearOneByOneFromTheSecondStageOn) {
  const Ref<Button> inOrder[] = {hud->PassBtn, hud->FundBtn, hud->MembershiopBtn, hud->StageRankBtn,
                                 hud->NewMapQuestButton};
  user.SetAccountInfo(UserData::AccountInfoType::LoginType, "google");
  user.CurrentSection = 9;
  hud->CheckDefaultChannel(false);
  EXPECT_FALSE(Shown(hud->PassBtn));

  user.CurrentSection = 10;
  hud->CheckDefaultChannel(true);
  // The looks fall at 0.2, 0.54, 0.88 seconds and so on, and each button has to appear between two
  // of them; the last one is there by 1.9 seconds.
  Wait(0.2f);
  for (const Ref<Button>& button : inOrder) {
    EXPECT_FALSE(Shown(button));
    Wait(0.34f);
    EXPECT_TRUE(Shown(button));
  }
  // No event is running, and an account that is not a guest has nothing to link, so both of these
  // stay hidden.
  EXPECT_FALSE(Shown(hud->RouletteButton) || Shown(hud->LinkAccountBtn));
  hud->CheckDefaultChannel(false);
  EXPECT_FALSE(Shown(hud->LinkAccountBtn));
}

TEST_F(HudUnlocks, TheTimedRewardKeepsToTheHoursOfTheDevice) {
  MakeWindows();
  // The first entry of taken belongs to the hours from 9:00, the second to those that include
  // 23:59. At 9:00 the window opens with {0, 1} but not with {1, 0}; at 8:59, 17:00 and 0:00 it
  // stays shut although nothing was taken.
  const struct {
    int hour, minute;
    std::vector<int> taken;
    bool opens;
  } cases[] = {{8, 59, {0, 0}, false}, {9, 0, {0, 1}, true},    {9, 0, {1, 0}, false}, {17, 0, {0, 0}, false},
               {23, 59, {1, 0}, true}, {23, 59, {0, 1}, false}, {0, 0, {0, 0}, false}};
  for (const auto& [hour, minute, taken, opens] : cases) {
    RunningGame::SetDeviceTime(hour, minute);
    user.NotiReward = taken;
    hud->CheckNotiReward();
    // The window is created over several frames, so looking earlier could take a late window for
    // none.
    ASSERT_TRUE(WaitFor([this] { return !popups->IsPopupCreating; }));
    EXPECT_EQ(IsOpen(content->NotiRewardPopup), opens) << hour << ":" << minute;
    if (opens) content->DeactivateNotiRewardPopup();
  }
}

}  // namespace

}  // namespace kestrune
