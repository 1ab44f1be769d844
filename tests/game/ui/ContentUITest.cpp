#include "engine/net/ScriptedTransport.h"
#include "engine/scene/ContentFiles.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/battle/stage/tutorial/ContentUnlock.h"
#include "game/data/ContentOpenLevel.h"
#include "game/data/GameData.h"
#include "game/gacha/SummonCategory.h"
#include "game/gacha/SummonPopup.h"
#include "game/growth/cards/CardSlot.h"
#include "game/growth/cards/SkillFrame.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/equipment/EquipmentInfoPopup.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/growth/hero/HeroStatPopup.h"
#include "game/guild/GuildBossPopup.h"
#include "game/guild/GuildDungeonPopup.h"
#include "game/guild/GuildRankPopup.h"
#include "game/modes/DungeonListItem.h"
#include "game/modes/DungeonListPopup.h"
#include "game/net/HttpRequest.h"
#include "game/net/RemoteData.h"
#include "game/net/requests/GuildInfo.h"
#include "game/rules/TimeManager.h"
#include "game/shop/StorePopup.h"
#include "game/social/SideMenu.h"
#include "game/social/channels/ChannelSelectPopup.h"
#include "game/social/chat/ChatPopup.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUIOpening.h"
#include "game/ui/MessageWindow.h"
#include "game/ui/RewardWindow.h"
#include "game/ui/Widgets.h"
#include "harness/AllWindows.h"
#include "tests/game/ui/WindowsTest.h"

namespace kestrune {
namespace {

// A window that nothing but its class and its template tells of.
class ToolCratePopup : public ContentWindow {
  CONTENT(ToolCratePopup);

 public:
  int Tools = 0;
  void Initialize(int tools) {
    Tools = tools;
    BindUIEventListener();
  }

 private:
  void Close() override { contentUI->CloseWindow(*this); }
};
REGISTER(ToolCratePopup);

class ContentWindows : public WindowsTest {
 protected:
  ContentWindows() {
    AllWindows::Make();
    EXPECT_TRUE(WaitFor(AllWindows::AreMade));
    content->object->Show();
  }

  bool WaitForWindow() {
    return WaitFor([this] { return !popups->IsPopupCreating; });
  }
  std::string Toast() const { return IsOpen(hud->MessageWindow) ? hud->MessageWindow->Text->Text() : ""; }
  std::string Text(int id) const { return std::string(root->GameData->LocalizedText(id)); }

  const Ref<ContentUI> content = hud->ContentUI;
};

TEST_F(ContentWindows, AWindowThatClosesLeavesAnotherOpenOneInSight) {
  content->ActivateHero();
  content->ActivateDungeon({}, true);
  content->DeactivateDungeon();
  EXPECT_TRUE(content->HeroPopup->object->IsShownInTree());
  PressBack();
  EXPECT_FALSE(content->object->IsShown());

  // The class window leaves the container open for the window below it, which has closed here.
  content->object->Show();
  content->ActivateHero();
  content->ActivateClassUp();
  content->DeactivateHero();
  PressBack();
  EXPECT_FALSE(content->object->IsShown());

  // So does the stat window, which appears here only after the window below it has closed.
  content->object->Show();
  content->ActivateHero();
  content->ActivateHeroStat();
  content->DeactivateHero();
  ASSERT_TRUE(WaitForWindow());
  EXPECT_TRUE(content->HeroStatPopup->object->IsShownInTree());
  PressBack();
  EXPECT_FALSE(content->object->IsShown());
}

TEST_F(ContentWindows, EachOpensAndClosesByItsButtonAndByTheBackKey) {
  const int errors = Log::ErrorCount();
  EXPECT_EQ(AllWindows::Cases().size(), content->PopupOrders.size());
  for (const WindowCase& expected : AllWindows::Cases()) {
    SCOPED_TRACE(expected.path);
    EXPECT_EQ(!expected.Window(), expected.Has('F'));
    // Its only way out loads the next stage.
    if (expected.path == "Popup/NewMapEffectPopup") continue;
    for (const bool byKey : {false, true}) {
      content->object->Show();
      expected.open(*content);
      ASSERT_TRUE(WaitFor([&] { return IsOpen(expected.Window()) && !IsOpen(hud->Loading); }));
      const Ref<Object> window = expected.Window()->object;
      EXPECT_EQ(popups->Stack().size(), expected.Has('S') ? 1u : 0u);
      EXPECT_FALSE(hud->IsAllPopupClosed());
      // GetEffectPopup cannot be closed at once. At the others, the tap must not count as half of a double tap.
      Wait(expected.path == "Popup/GetEffectPopup" ? 1.6f : 0.3f);
      if (byKey) PressBack();
      if (byKey && !expected.Has('S')) EXPECT_TRUE(window->IsShown());
      if (expected.path == "Popup/NotiRewardPopup") {
        // The box goes once it is open. Its gift counts as taken, so that no reward window follows.
        root->UserData->NotiReward.at(0) = 1;
        Tap(window->Find("GetButton")->Get<Button>());
        Wait(0.8f);
      } else if (!byKey || !expected.Has('S')) {
        Tap(window->Find(expected.path == "Popup/DishSelectPopup" ? "StartBtn" : "CloseBtn")->Get<Button>());
      }

      EXPECT_FALSE(window && window->IsShown());
      EXPECT_EQ(!window, expected.Has('D'));
      EXPECT_EQ(!content->object->IsShown(), expected.Has('C'));
      EXPECT_TRUE(popups->Stack().empty());
      EXPECT_FALSE(IsOpen(dialog));
    }
  }
  EXPECT_EQ(Log::ErrorCount(), errors);
}

TEST_F(ContentWindows, AWindowIsMadeOnceBehindAVeilThatLastsUntilTheLastHasCome) {
  const std::size_t before = content->AllPopups.size();
  content->ActivateHero();
  content->ActivateClassTree();
  content->ActivateClassTree();
  content->ActivateHeroStat();
  EXPECT_TRUE(IsOpen(hud->Loading));
  ASSERT_TRUE(WaitForWindow());
  EXPECT_FALSE(IsOpen(hud->Loading));
  Wait(0.5f);
  EXPECT_EQ(content->AllPopups.size(), before + 2);
  EXPECT_EQ(popups->Stack().size(), 3u);
  EXPECT_GT(content->activePopups.at("Popup/ClassTreePopup")->SiblingIndex(),
            content->HeroPopup->object->SiblingIndex());
}

TEST_F(ContentWindows, ANewWindowOpensAndClosesByItsClass) {
  ContentFiles::Put("templates/Popup/ToolCratePopup.json", R"({"use":"Block/Window","ToolCratePopup":{}})");
  const auto find = [this] { return content->object->GetInChildren<ToolCratePopup>(); };
  for (const int tools : {3, 5}) {
    content->object->Hide();
    content->OpenWindow<ToolCratePopup>(tools);
    ASSERT_TRUE(WaitForWindow());
    const Ref<ToolCratePopup> window = find();
    ASSERT_TRUE(IsOpen(window));
    EXPECT_TRUE(window->object->IsShownInTree());
    EXPECT_EQ(window->Tools, tools);
    // An argument of another number type opens no second window.
    content->OpenWindow<ToolCratePopup>(short(tools + 1));
    EXPECT_EQ(window->Tools, tools + 1);
    tools == 3 ? PressBack() : Tap(find()->CloseBtn);
    EXPECT_FALSE(find());
    EXPECT_TRUE(hud->IsAllPopupClosed());
    EXPECT_TRUE(popups->Stack().empty());
  }
}

// In a process of its own, since a template is read only once.
TEST_F(ContentWindows, AWindowThatCannotBeMadeLeavesTheScreenUsable) {
  GTEST_FLAG_SET(death_test_style, "threadsafe");
  const auto recovers = [this] {
    ContentFiles::Put("templates/Popup/ProfilePopup.json", "{damaged");
    content->ActivateProfilePopup();
    return WaitForWindow() && !IsOpen(hud->Loading) && Toast() == Text(100164) && hud->IsAllPopupClosed();
  };
  EXPECT_EXIT(std::_Exit(recovers() ? 0 : 1), testing::ExitedWithCode(0), "ProfilePopup");
}

TEST_F(ContentWindows, UnlockedContentLosesItsLockInOpenWindows) {
  UserData& user = *root->UserData;
  user.Tutorial = Tutorial::Pet;
  user.PlayerLevel = ContentOpenLevel::DragonRelic - 1;
  content->ActivateHero();
  PressTab(content->HeroPopup->CategoryBtns, HeroPopup::SkillTab);
  content->ActivateDragon(DragonPopup::DragonTab);
  content->ActivateDungeon({}, true);
  content->ActivateStore({});
  content->ActivateSummonPopup();
  const Ref<Object> locks[] = {content->HeroPopup->UnlockBtns.at(HeroPopup::CostumeTab - 1),
                               content->HeroPopup->SkillFrame->Slots.at(1)->Locked,
                               content->DragonPopup->UnlockBtns.at(DragonPopup::SwordTab - 1),
                               content->DragonPopup->UnlockBtns.at(DragonPopup::RelicTab - 1),
                               content->DungeonListPopup->DungeonList.at(0)->Lock,
                               content->StorePopup->CustomLockBtn->object,
                               content->SummonPopup->CategoryLocked.at(SummonCategory::Relic)};
  for (const Ref<Object>& lock : locks) EXPECT_TRUE(lock->IsShown()) << lock->Path();

  using enum Tutorial;
  for (const Tutorial step : {DragonFruitDungeon, SkillSlot1, Costume, DragonSword}) AnnounceContent(step);
  ++user.PlayerLevel;
  hud->CheckLevelContentOpen();
  for (const Ref<Object>& lock : locks) EXPECT_FALSE(lock->IsShown()) << lock->Path();
}

TEST_F(ContentWindows, WhatTheSideMenuOpensTakesItsPlace) {
  for (const auto open :
       {&ContentUI::ActivateProfilePopup, &ContentUI::ActivateOptionSetting, &ContentUI::ActivateUpdateNote,
        &ContentUI::ActivateChatPopup, &ContentUI::ActivateChannelPopup}) {
    content->object->Show();
    content->ActivateSideMenu();
    (*content.*open)();
    ASSERT_TRUE(WaitFor([&] { return !IsOpen(content->SideMenu); }));
    EXPECT_TRUE(content->object->IsShown());
    PressBack();
    EXPECT_TRUE(hud->IsAllPopupClosed());
  }
}

TEST_F(ContentWindows, ClosingOneOverTheHeroWindowLeavesThatInSight) {
  content->ActivateHero();
  content->ActivateEquipmentInfoPopup(root->AddEquipment(0));
  content->ActivateFirstBuyPopup(2, 57);
  content->ActivateEquipmentBoxReward(0, 0);
  ASSERT_TRUE(WaitForWindow());
  for (int i = 0; i < 3; ++i) PressBack();
  EXPECT_TRUE(content->HeroPopup->object->IsShownInTree());
  EXPECT_EQ(popups->Stack().size(), 1u);
}

TEST_F(ContentWindows, ClosingEverythingRunsTheCloseActionOfEachWindow) {
  content->ActivateTown();
  content->ActivateStore(Note("store"));
  content->ActivateClassUpGetEffect(Note("effect"));
  dialog->object->Show();
  dialog->ShowOneButtonMsgPop(Note("dialog"), "Hear this");
  content->CloseAllContent();
  EXPECT_EQ(Taken(), "dialog effect store ");
  EXPECT_TRUE(hud->IsAllPopupClosed());
  EXPECT_TRUE(popups->Stack().empty());

  content->object->Show();
  content->ActivateTown();
  content->CloseAllContent();
  EXPECT_TRUE(hud->IsAllPopupClosed());
}

TEST_F(ContentWindows, ClosingEverythingLeavesNoEmptyContainerBehindACard) {
  content->ActivateSwordRuneInfo(1);
  ASSERT_TRUE(WaitForWindow());
  content->CloseAllContent();
  EXPECT_TRUE(hud->IsAllPopupClosed());
}

TEST_F(ContentWindows, ClosingEverythingAlsoClosesTheTownThatTheShopLeadsBackTo) {
  content->ActivateStore([this] {
    content->object->Show();
    content->ActivateTown();
  });
  content->CloseAllContent();
  EXPECT_TRUE(hud->IsAllPopupClosed());
}

TEST_F(ContentWindows, AWindowThatArrivesAfterTheLastHasClosedIsToBeSeen) {
  content->ActivateHero();
  content->ActivateFinalStageReward({});
  content->DeactivateHero();
  ASSERT_TRUE(WaitForWindow());
  EXPECT_TRUE(content->activePopups.at("Popup/FinalStageRewardPopup")->IsShownInTree());
}

TEST_F(ContentWindows, ARewardWindowThatRefusesToCloseStaysWithinReachOfTheBackKey) {
  content->ActivateHero();
  hud->RewardWindow->object->Show();
  hud->RewardWindow->InitializeItemList({root->AddRewardByID(Item::Dia, 5)}, true);
  content->CloseAllContent();
  EXPECT_TRUE(IsOpen(hud->RewardWindow));
  Wait(1);
  PressBack();
  EXPECT_TRUE(hud->IsAllPopupClosed());
}

TEST_F(ContentWindows, ChatChannelsAndAdvertisementsDependOnThePlayer) {
  UserData& user = *root->UserData;
  user.CurrentStage = 0;
  user.CurrentSection = 9;
  content->ActivateChatPopup();
  EXPECT_EQ(Toast(), "Opens at stage 11.");

  user.SetAccountInfo(UserData::AccountInfoType::LoginType, "guest");
  content->ActivateChannelPopup();
  EXPECT_EQ(Toast(), Text(98009));

  user.ADFree = 1;
  content->ActivateAd(Note("reward"));
  EXPECT_EQ(Taken(), "reward ");
  EXPECT_FALSE(popups->IsPopupCreating);
  Wait(0.5f);
  EXPECT_TRUE(popups->Stack().empty());
}

TEST_F(ContentWindows, TheChannelsOpenWhenThePlayersHeroesOnThemHaveCome) {
  auto& server = static_cast<ScriptedTransport&>(*root->HttpRequest->Transport);
  server.OnCall = [](const HttpCall&) { return HttpReply(); };
  for (const bool leavesMeanwhile : {true, false}) {
    content->object->Show();
    content->ActivateSideMenu();
    content->ActivateChannelPopup();
    Step();
    server.Answer(server.Calls.size() - 1, HttpReply::Make(200, R"({"result": 0, "data": {"info": [
        {"account_id": 31, "channel": 2}, {"account_id": 17, "channel": 1}]}})"));
    Wait(0.1f);
    EXPECT_THAT(server.Calls.back().body.value_or(""), testing::HasSubstr("[31,17]"));
    EXPECT_FALSE(IsOpen(content->ChannelSelectPopup));
    if (leavesMeanwhile) PressBack();
    server.Answer(server.Calls.size() - 1, HttpReply::Make(200, R"({"result": 0, "data": []})"));
    Wait(0.1f);
    EXPECT_EQ(IsOpen(content->ChannelSelectPopup), !leavesMeanwhile);
  }
}

TEST_F(ContentWindows, GuildRaidsOpenOnlyWhenNothingStandsAgainstIt) {
  RemoteData& remote = *root->RemoteData;
  const auto tryBoth = [&] {
    content->ActivateGuildDungeonPopup(true);
    content->ActivateGuildBossPopup();
    Wait(0.2f);
    return IsOpen(content->GuildBossPopup) + IsOpen(content->GuildDungeonPopup);
  };
  remote.GuildBossLock = remote.GuildDungeonLock = remote.ApplyContentLockInLive = true;
  content->ActivateGuildRankPopup();
  content->ActivateGuildDungeonPopup(false);
  EXPECT_TRUE(IsOpen(content->GuildRankPopup));
  EXPECT_EQ(tryBoth(), 0);
  EXPECT_FALSE(IsOpen(content->GuildRankPopup));
  EXPECT_EQ(Toast(), "");

  remote.ApplyContentLockInLive = false;
  root->GuildInfo->MyGuildData->id = 0;
  EXPECT_EQ(tryBoth(), 0);
  EXPECT_EQ(dialog->OneButtonPop->Message->Text(), Text(102019));
  PressBack();

  root->GuildInfo->MyGuildData->id = 7;
  root->TimeManager->NowTime = RunningGame::StartTime - 3 * 3600;
  EXPECT_EQ(tryBoth(), 0);
  EXPECT_EQ(Toast(), Text(102024));

  root->TimeManager->NowTime = RunningGame::StartTime;
  content->object->Hide();
  EXPECT_EQ(tryBoth(), 2);
  const GuildDungeonPopup& dungeon = *content->GuildDungeonPopup;
  EXPECT_TRUE(dungeon.object->IsShownInTree());
  EXPECT_EQ(std::tuple(dungeon.DOW, dungeon.BossLevel, dungeon.BossHP), std::tuple(2, 3, 4000.0));
}

}  // namespace
}  // namespace kestrune
