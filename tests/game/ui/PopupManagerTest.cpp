#include "engine/device/Device.h"
#include "engine/net/ScriptedTransport.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/hud/StageUI.h"
#include "game/modes/tower/TowerFloorResult.h"
#include "game/modes/worldboss/WorldBoss.h"
#include "game/modes/worldboss/overlay/BattleUI.h"
#include "game/modes/worldboss/overlay/WorldBossUI.h"
#include "game/net/HttpRequest.h"
#include "game/quests/NavigatorHand.h"
#include "game/shop/gifts/NotiRewardPopup.h"
#include "game/ui/ConnectionLostPopup.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"
#include "tests/game/ui/WindowsTest.h"

namespace kestrune {
namespace {

class TrialPopup : public Component, public IBackButtonPopup {
  CONTENT(TrialPopup);

 public:
  Action onBack;
  void OnBackButtonPressed() override { Action(onBack).Run(); }
};
REGISTER(TrialPopup);

class PopupStack : public WindowsTest {
 protected:
  // One that closes when it is asked to, or one that refuses.
  Ref<TrialPopup> Popup(std::string name, bool closes = true) {
    const Ref<TrialPopup> popup = Object::Make(name)->Add<TrialPopup>();
    popup->onBack = [=, this] {
      trace += name + " ";
      if (closes) popups->RemovePopup(popup);
    };
    return popup;
  }
  std::string Stacked() const {
    std::string names;
    for (const auto& popup : popups->Stack()) names += dynamic_cast<Component&>(*popup).object->Name;
    return names;
  }
};

TEST_F(PopupStack, KeepsItsOrderAndLosesTheLowestOfTwoEntries) {
  const auto a = Popup("a"), b = Popup("b"), c = Popup("c");
  for (const auto& popup : {a, a, b, a}) popups->PushPopup(popup);
  EXPECT_EQ(Stacked(), "aba");
  popups->RemovePopup(c);
  popups->RemovePopup(a);
  EXPECT_EQ(Stacked(), "ba");
  popups->PopPopup();
  EXPECT_EQ(Taken() + Stacked(), "a b");
}

TEST_F(PopupStack, TheBackKeyPassesOverTheEntryOfAClosedWindow) {
  const auto closed = Popup("closed");
  closed->object->Hide();
  for (const auto& popup : {Popup("open"), closed}) popups->PushPopup(popup);
  PressBack();
  EXPECT_EQ(Taken() + Stacked(), "open ");
}

TEST_F(PopupStack, ClearingClosesFromTheTopAndKeepsThoseThatRefuseInSight) {
  const auto hidden = Popup("h", false);
  hidden->object->Hide();
  for (const auto& popup : {Popup("a"), Popup("r", false), hidden, Popup("s", false), Popup("b")})
    popups->PushPopup(popup);
  popups->ClearPopupStack();
  EXPECT_EQ(Taken(), "b s h r a ");
  EXPECT_EQ(Stacked(), "rs");
}

TEST_F(PopupStack, ClearingEndsThoughAPopupComesBackEachTime) {
  const auto popup = Popup("a");
  popup->onBack = [&] {
    popups->RemovePopup(popup);
    popups->PushPopup(popup);
  };
  popups->PushPopup(popup);
  popups->ClearPopupStack();
  EXPECT_EQ(Stacked(), "a");
}

TEST_F(PopupStack, ADestroyedPopupDoesNotSwallowTheKey) {
  const auto gone = Popup("gone");
  popups->PushPopup(Popup("a"));
  popups->PushPopup(gone);
  gone->object->Destroy();
  PressBack();
  EXPECT_EQ(Taken(), "a ");
}

TEST_F(PopupStack, AQuestionStaysOnTopOfAWindowThatOpensUnderIt) {
  Confirm("Leave?", {});
  popups->PushPopup(Popup("a"));
  PressBack();
  EXPECT_FALSE(dialog->object->IsShown());
  EXPECT_EQ(Taken(), "");
  PressBack();
  EXPECT_EQ(Taken(), "a ");
}

TEST_F(PopupStack, ASecondManagerGivesWay) {
  EXPECT_FALSE(Ref<Object>(Object::Make("second"))->Add<PopupManager>());
  EXPECT_EQ(popups, PopupManager::Instance());
}

TEST_F(PopupStack, TheBackKeyGoesWhereSceneModeAndScreenSay) {
  const auto listen = [&](Ref<Button> button, std::string word) {
    button->OnClick.AddForever([=, this] { trace += word + " "; });
  };
  const Ref<Object> boss = Object::Make("WorldBoss");
  const auto fight = boss->Add<WorldBoss>();
  fight->UI = boss->Add<WorldBossUI>();
  fight->UI->BattleUI = boss->Add<BattleUI>();
  listen(fight->UI->BattleUI->CloseBtn = boss->Add<Button>(), "boss");
  listen(hud->StageUI->DungeonBtn, "dungeon");
  listen(hud->StageUI->PVPExitBtn, "arena");

  const struct {
    std::string scene, state, withoutPopup, withPopup;
  } cases[] = {
      {"Stage", "", "Stop playing?", "popup "},
      {"Stage", "content", "", "popup "},
      {"Stage", "result", "Stop playing?", "popup "},
      {"Stage", "dungeon", "dungeon ", "popup "},
      {"Stage", "dungeon content", "dungeon ", "popup "},
      {"Stage", "raid-boss", "dungeon ", "popup "},
      {"Stage", "raid-cave", "dungeon ", "popup "},
      {"Stage", "tower arena", "dungeon ", "popup "},
      {"Stage", "tower result", "", ""},
      {"Stage", "arena", "arena ", "popup "},
      {"Village", "", "Back to the fight?", "popup "},
      {"Village", "content", "", "popup "},
      {"Stage", "content gift", "", "popup "},
      {"Stage", "content gift below", "", ""},
      {"Village", "content gift below", "", ""},
      {"WorldBoss", "", "boss ", "popup "},
      {"Splash", "", "", ""},
      {"Stage", "tutorial", "", ""},
      {"Stage", "travel", "", ""},
      {"Stage", "saving", "", ""},
      {"Stage", "veil", "", ""},
      {"Stage", "outage", "", ""},
      {"Stage", "creating", "", ""},
      {"Village", "hand", "", ""},
      {"Stage", "no-controller", "", ""},
  };
  const auto popup = Popup("popup", false);
  const auto gift = Template::Find("Popup/NotiRewardPopup")->Make<NotiRewardPopup>(hud->ContentUI->object);
  hud->ContentUI->NotiRewardPopup = gift;
  for (const auto& [scene, state, withoutPopup, withPopup] : cases) {
    SCOPED_TRACE(scene + " " + state);
    const auto has = [&](const char* word) { return state.find(word) != std::string::npos; };
    root->SceneLoadManager->ActiveScene = scene;
    stage->IsDungeon = has("dungeon");
    stage->IsGuildBoss = has("raid-boss");
    stage->IsGuildDungeon = has("raid-cave");
    stage->IsTower = has("tower");
    stage->IsPVP = has("arena");
    root->IsOnTutorial = has("tutorial");
    root->IsLoadingStage = has("travel");
    hud->IsSaveMode = has("saving");
    hud->ActivateLoading(has("veil"));
    hud->ConnectionLost->object->SetShown(has("outage"));
    popups->IsPopupCreating = has("creating");
    hud->ContentUI->object->SetShown(has("content"));
    gift->object->SetShown(has("gift"));
    popup->object->PlaceUnder(has("below") ? hud->ContentUI->object : nullptr);
    hud->TowerFloorResult->object->SetShown(has("result"));
    if (has("no-controller")) stage->object->Destroy();

    hud->NavigatorHand->object->SetShown(has("hand"));
    PressBack();
    if (dialog->object->IsShown()) {
      trace += dialog->TwoButtonPop->Message->Text();
      PressBack();
      EXPECT_FALSE(dialog->object->IsShown());
    }
    EXPECT_EQ(Taken(), withoutPopup);

    hud->NavigatorHand->object->SetShown(has("hand"));
    popups->PushPopup(popup);
    PressBack();
    Step();
    EXPECT_EQ(Taken(), withPopup);
    EXPECT_EQ(Stacked(), "popup");
    popups->RemovePopup(popup);
  }
}

TEST_F(PopupStack, TheBackKeyReachesWhatLiesAboveAGiftThoughAWindowHasOpenedBelow) {
  root->SceneLoadManager->ActiveScene = "Stage";
  hud->ContentUI->NotiRewardPopup =
      Template::Find("Popup/NotiRewardPopup")->Make<NotiRewardPopup>(hud->ContentUI->object);
  hud->ContentUI->object->Show();
  hud->ContentUI->NotiRewardPopup->object->Show();
  const auto mail = Popup("mail", false), window = Popup("window", false);
  window->object->PlaceUnder(hud->ContentUI->object);
  for (const auto& popup : {mail, window}) popups->PushPopup(popup);
  PressBack();
  EXPECT_EQ(Taken(), "mail ");
}

TEST_F(PopupStack, AgreeingToLeaveQuitsTheGameOrLeavesTheTown) {
  auto& server = static_cast<ScriptedTransport&>(*root->HttpRequest->Transport);
  server.OnCall = [this](const HttpCall& call) {
    if (call.address.ends_with("/update_assets") && !Device::TakeQuitRequest()) trace += "saved ";
    return HttpReply::Make(200, R"({"result": 0, "data": {}})");
  };
  root->serverData = true;
  root->AddGold(5);
  Device::TakeQuitRequest();
  PressBack();
  Tap(dialog->TwoButtonPop->OKBtn);
  EXPECT_TRUE(Device::TakeQuitRequest());

  root->SceneLoadManager->ActiveScene = "Village";
  hud->VillageExitBtn->Get<Button>()->OnClick.AddForever([this] { trace += "left"; });
  PressBack();
  Look();
  Tap(dialog->TwoButtonPop->OKBtn);
  EXPECT_EQ(Taken(), "saved left");
  EXPECT_TRUE(hud->IsAllPopupClosed());
}

}  // namespace
}  // namespace kestrune
