#include "engine/net/ScriptedTransport.h"
#include "game/growth/cards/CoworkerPopup.h"
#include "game/growth/cards/SkillFrame.h"
#include "game/growth/equipment/EquipmentFrame.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/hud/DefeatWindow.h"
#include "game/modes/worldboss/lobby/WorldBossSettingPopup.h"
#include "game/net/HttpRequest.h"
#include "game/social/SideMenu.h"
#include "game/social/mail/MailPopup.h"
#include "tests/game/hud/HudTest.h"

namespace kestrune {

namespace {

using HudButtons = HudTest;

TEST_F(HudButtons, ALockedOneSaysWhyAndOpensNothing) {
  user.Tutorial = Tutorial::TransformDone;
  const std::pair<Ref<Button>, std::string> cases[] = {
      {hud->HeroButton, Localized(100001)},          {hud->DragonButton, Localized(100001)},
      {hud->SummonButton, Localized(100001)},        {hud->EquipmentBoxButton, Localized(100001)},
      {hud->DungeonButton, Localized(100001)},       {hud->ShopButton, Localized(100001)},
      {hud->TownButton, Localized(100001)},          {hud->GuildButton, Localized(100001)},
      {hud->PVPButton, Localized(100001)},           {hud->OfflineButton, Localized(100097, 10)},
      {hud->WorldBossButton, Localized(100097, 45)}, {hud->TowerButton, Localized(100097, 50)}};
  for (const auto& [button, toast] : cases) {
    Tap(button);
    EXPECT_EQ(TakeToast(), toast) << button->object->Name;
    EXPECT_TRUE(hud->IsAllPopupClosed() && !root->IsLoadingStage);
  }
  // When the level is reached but the button is still locked, the toast names no level.
  user.PlayerLevel = 50;
  for (const Ref<Button>& button : {hud->WorldBossButton, hud->TowerButton}) {
    Tap(button);
    EXPECT_EQ(TakeToast(), Localized(102024)) << button->object->Name;
  }
}

TEST_F(HudButtons, TheBoxLeadsToItsTabAndEmptyLootStillOpens) {
  MakeWindows();
  user.Tutorial = Tutorial::EquipmentBox;
  hud->EquipmentBoxButton->Press();
  EXPECT_TRUE(content->HeroPopup->EquipmentFrame->object->IsShownInTree());
  content->CloseAllContent();

  hud->FarmingItemBtn->Press();
  EXPECT_EQ(TakeToast(), Localized(102030));
  EXPECT_FALSE(hud->IsAllPopupClosed());
}

TEST_F(HudButtons, GoingToTownClearsItsNewMarks) {
  hud->UnlockTown(false);
  root->SetContentNew("Fishing", true);
  hud->TownButton->Press();
  EXPECT_TRUE(root->IsLoadingStage);
  EXPECT_FALSE(user.ContNewDic.at("Fishing"));
}

TEST_F(HudButtons, ASecondInitializeBindsNoButtonTwice) {
  hud->Initialize();
  hud->AutoCombatButton->Press();
  EXPECT_FALSE(hud->AutoCombat);
}

TEST_F(HudButtons, TheWorldBossNeverLeavesTheVeilUp) {
  hud->UnlockWorldBoss(false);
  hud->WorldBossButton->Press();
  EXPECT_EQ(TakeToast(), Localized(100086));
  EXPECT_FALSE(Shown(hud->Loading));

  MakeWindows();
  int result = 0, weekly = 0, posts = 0;
  static_cast<ScriptedTransport&>(*root->HttpRequest->Transport).OnCall = [&](const HttpCall& call) {
    const bool enters = call.address.ends_with("/enter");
    posts += call.body && call.body->find("worldboss2") != std::string::npos && !call.address.ends_with("/toprankers");
    return HttpReply::Make(200, R"({"result": )" + std::to_string(enters ? result : 0) +
                                    R"(, "data": {"worldboss_id": 1, "top_rankers": [], "my_score": )" +
                                    std::to_string(enters ? 500 : weekly) + "}}");
  };
  const struct {
    int result, weekly, toast, posts;
  } cases[] = {{-8, 0, 102024, 0}, {-3, 0, 100086, 0}, {0, 500, 0, 0}, {0, 499, 0, 1}};
  for (const auto& expected : cases) {
    result = expected.result;
    weekly = expected.weekly;
    hud->WorldBossButton->Press();
    EXPECT_TRUE(Shown(hud->Loading));
    ASSERT_TRUE(WaitFor([this] { return !root->HttpRequest->IsBusy() && !popups->IsPopupCreating; }));
    EXPECT_FALSE(Shown(hud->Loading));
    EXPECT_EQ(TakeToast(), expected.toast ? Localized(expected.toast) : "");
    EXPECT_EQ(IsOpen(content->WorldBossSettingPopup), result == 0);
    EXPECT_EQ(posts, expected.posts);
    content->CloseAllContent();
  }
}

TEST_F(HudButtons, TheMailboxTakesThePlaceOfTheSideMenu) {
  MakeWindows();
  hud->SideMenuButton->Press();
  // Without a server, no veil waits for the mails.
  root->serverData = false;
  hud->ActivateMailPopup();
  EXPECT_TRUE(IsOpen(hud->MailPopup) && !IsOpen(content->SideMenu));
  PressBack();
  EXPECT_TRUE(hud->IsAllPopupClosed());
}

TEST_F(HudButtons, TheDefeatWindowClosesOnlyOnceItHasUnfoldedAndLeadsToTheTabs) {
  MakeWindows();
  user.Tutorial = Tutorial::Pet;
  DefeatWindow& window = *hud->DefeatWindow;
  window.object->Show();
  window.Initialize();
  Tap(window.CloseBtn);
  EXPECT_TRUE(window.object->IsShown());
  Wait(0.45f);
  Tap(window.CloseBtn);
  EXPECT_FALSE(window.object->IsShown());

  window.object->Show();
  window.Initialize();
  Wait(0.45f);
  PressBack();
  EXPECT_FALSE(window.object->IsShown());

  window.MoveButtons.at(1)->Press();
  EXPECT_TRUE(content->HeroPopup->SkillFrame->object->IsShownInTree());
  content->CloseAllContent();
  window.MoveButtons.at(2)->Press();
  EXPECT_TRUE(content->HeroPopup->CoworkerFrame->object->IsShownInTree());
}

}  // namespace

}  // namespace kestrune
