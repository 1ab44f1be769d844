#include "engine/draw/Camera.h"
#include "engine/draw/Input.h"
#include "engine/net/ScriptedTransport.h"
#include "engine/ui/Button.h"
#include "game/guild/GuildMap.h"
#include "game/hud/StageUI.h"
#include "game/net/HttpRequest.h"
#include "game/net/requests/GuildInfo.h"
#include "game/quests/NavigatorHand.h"
#include "game/shop/offers/FirstBuyPopup.h"
#include "game/social/account/LinkAccountPopup.h"
#include "game/town/Village.h"
#include "game/town/village/TownMap.h"
#include "tests/game/app/places/PlaceTest.h"

namespace kestrune {
namespace {

class ArrivalTest : public PlaceTest {
 protected:
  void Visit(bool guild) {
    root->LoadVillage(guild);
    WaitUntil([this] { return IsAtRest(); });
  }
  // The offer that is open after the change, which is then closed.
  std::string Offered() {
    WaitUntil([this] { return IsAtRest(); });
    Wait(0.1f);
    if (windows.FirstBuyPopup->object->IsShownInTree()) {
      windows.FirstBuyPopup->object->Hide();
      windows.object->Hide();
      return "first buy";
    }
    if (!windows.LinkAccountPopup) return "";
    windows.DeactivateLinkAccount();
    windows.object->Hide();
    return "link";
  }
  std::string OfferedOnStage(bool isDungeon = false) {
    root->LoadStage(isDungeon, false);
    return Offered();
  }
  std::string OfferedAfterDefeat() {
    root->LoadPrevStageAfterTime();
    return Offered();
  }
  void OfferEndsIn(int seconds) { user.Time_FirstBuyChar = std::to_string(RunningGame::StartTime + seconds); }

  UserData& user = *root->UserData;
  ContentUI& windows = *root->HUD->ContentUI;
  ScriptedTransport& server = static_cast<ScriptedTransport&>(*root->HttpRequest->Transport);
};

TEST_F(ArrivalTest, TheFirstPurchaseIsOfferedAtStageTenAndAfterTheNextDefeatOnly) {
  MakeMainWindows();
  OfferEndsIn(100);
  user.MaxStage = 9;
  EXPECT_EQ(OfferedAfterDefeat(), "");
  user.MaxStage = 10;
  OfferEndsIn(0);
  EXPECT_EQ(OfferedOnStage(), "");
  OfferEndsIn(100);
  windows.object->Show();
  EXPECT_EQ(OfferedOnStage(), "");
  windows.object->Hide();

  EXPECT_EQ(OfferedOnStage(), "first buy");
  EXPECT_FALSE(windows.FirstBuyPopup->OnCloseAction);
  EXPECT_EQ(OfferedOnStage(), "");
  EXPECT_EQ(OfferedAfterDefeat(), "first buy");
  EXPECT_EQ(OfferedAfterDefeat(), "");
}

TEST_F(ArrivalTest, GuestsAreAskedToLinkAnAccount) {
  MakeMainWindows();
  root->serverData = true;
  OfferEndsIn(100);
  user.MaxStage = 10;
  EXPECT_EQ(OfferedOnStage(), "first buy");
  windows.FirstBuyPopup->OnCloseAction.Run();
  EXPECT_EQ(Offered(), "link");
  EXPECT_EQ(OfferedOnStage(), "");

  user.MaxStage = 11;
  Settings::SetInt("ShowLinkAccount", 0);
  EXPECT_EQ(OfferedOnStage(true), "");
  root->HUD->StageUI->ChallengeStageBtn->Get<Button>()->Press();
  EXPECT_EQ(Offered(), "");
  EXPECT_EQ(OfferedOnStage(), "link");
  // Guests are asked only once a day.
  EXPECT_EQ(OfferedOnStage(), "");
  Settings::SetInt("ShowLinkAccount", 0);
  user.SetAccountInfo(UserData::AccountInfoType::LoginType, "google");
  EXPECT_EQ(OfferedOnStage(), "");
}

TEST_F(ArrivalTest, TheTownHintsAtItsBuildingsTwiceOnceTheGuildIsKnown) {
  user.Tutorial = Tutorial::Guild;
  Visit(false);
  EXPECT_EQ(TakeToast(), "");
  user.Tutorial = Tutorial::Lumbery;
  for (const bool hints : {true, true, false}) {
    Visit(hints);
    EXPECT_EQ(TakeToast(), hints ? Text(100133) : "");
  }
  // The town's window and the guild's six, each once.
  EXPECT_EQ(windows.AllPopups.size(), 7u);
}

TEST_F(ArrivalTest, WithoutAGuildTheHandPointsAtTheOfficeAndNobodyIsAsked) {
  root->serverData = true;
  Visit(true);
  Wait(2);
  EXPECT_TRUE(Village::Instance()->GuildMap->object->IsShown());
  EXPECT_FALSE(TownMap::Shown());
  EXPECT_FALSE(Village::Instance()->NoguildDot->IsShown());
  const NavigatorHand& hand = *root->HUD->NavigatorHand;
  EXPECT_TRUE(hand.Light->IsShownInTree());
  EXPECT_TRUE(server.Calls.empty());

  const Vec2 office =
      root->MainCam->WorldToScreen(Village::Instance()->GuildMap->GuildOfficeBtn->object->WorldPosition());
  const Vec2 below = root->UICam->WorldToScreen(hand.object->WorldPosition()) - office;
  EXPECT_NEAR(below.x, 0, 1);
  EXPECT_NEAR(below.y, -40, 1);

  Input::Add({.kind = InputEvent::Kind::TouchDown, .position = office});
  EXPECT_LT(WaitUntil([&] { return !hand.object->IsShown(); }), 1);
}

TEST_F(ArrivalTest, TheGuildIsFetchedAnewAndMayHaveExpelledThePlayer) {
  root->serverData = true;
  root->GuildInfo->MyGuildData->id = 7;
  server.OnCall = [](const HttpCall&) { return HttpReply::Make(200, R"({"result":-1})"); };
  Visit(true);
  EXPECT_EQ(root->GuildInfo->MyGuildData->id, 7);
  EXPECT_FALSE(root->HUD->NavigatorHand->object->IsShown());

  server.OnCall = [](const HttpCall&) { return HttpReply::Make(200, R"({"result":-202})"); };
  Visit(true);
  EXPECT_EQ(root->GuildInfo->MyGuildData->id, 0);
  EXPECT_TRUE(root->GuildInfo->MyGuildData->ExpelledFromGuild);
}

TEST_F(ArrivalTest, OnlyTheLatestDelayedVisitCanBeCancelled) {
  std::string arrivals;
  root->LoadVillageAfterTime(1, false, [&] { arrivals += "first"; });
  root->LoadVillageAfterTime(0.5f, true, [&] { arrivals += "second"; });
  root->StopLoadVillage();
  root->StopLoadVillage();
  Wait(1 + WholeChange);
  EXPECT_EQ(arrivals, "first");
}

}  // namespace
}  // namespace kestrune
