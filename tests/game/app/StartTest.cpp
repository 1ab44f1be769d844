#include <gmock/gmock.h>

#include "engine/base/Log.h"
#include "engine/base/Settings.h"
#include "engine/device/ScriptedSignIn.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/boot/Arrival.h"
#include "game/app/boot/LoadingProgressBar.h"
#include "game/app/boot/Screen.h"
#include "game/app/boot/VersionCheck.h"
#include "game/app/device/Language.h"
#include "game/app/services/LoginManager.h"
#include "game/hud/HUD.h"
#include "game/net/RemoteData.h"
#include "game/rules/EventRollovers.h"
#include "game/shop/InAppPurchase.h"
#include "game/shop/gifts/OfflinePopup.h"
#include "game/social/PolicyPopup.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "harness/BootedGame.h"
#include "harness/Onlooker.h"
#include "tests/game/GameTest.h"

namespace kestrune {
namespace {

using testing::MatchesRegex;

TEST(Versions, AreComparedNumberByNumber) {
  const Log::Capture quiet([](Log::Level, std::string_view) {});
  const std::tuple<const char*, const char*, int> cases[] = {
      {"1.0.10", "1.0.9", 1}, {"2", "2.0.0", 0}, {"1.2", "1.2.1", -1}, {"1.9.9", "2", -1}, {"", "1.0", 0}};
  for (const auto& [first, second, order] : cases) {
    EXPECT_EQ(CompareVersions(first, second), order) << first;
    EXPECT_EQ(CompareVersions(second, first), -order) << first;
  }
}

TEST(Versions, ABetaMustBeNewerThanTheOneThatEnded) {
  const std::string_view beta = "com.Tiskaro.Kestrune.one";
  RemoteData remote;
  remote.CurrentVersion_AOS = "1.0";
  remote.BetaVersion = "1.2";
  EXPECT_EQ(JudgeVersion(beta, "1.2.0", remote), VersionVerdict::BetaEnded);
  EXPECT_EQ(JudgeVersion(beta, "1.2.1", remote), VersionVerdict::Current);
  EXPECT_EQ(JudgeVersion("game.kestrune.client", "1.2.0", remote), VersionVerdict::Current);
  remote.BetaVersion.clear();
  EXPECT_EQ(JudgeVersion(beta, "1.2.0", remote), VersionVerdict::Current);
}

TEST(Languages, AreKnownByTheSystemsNamesAndEachHasItsLogo) {
  const std::pair<const char*, int> cases[] = {{"ko_KR", 23}, {"de", 15}, {"zh_TW", 41}, {"zh_CN", 40}, {"sv_SE", 10}};
  for (const auto& [name, number] : cases) EXPECT_EQ(Language::NumberOf(name), number) << name;
  std::set<const Sprite*> logos;
  for (int number = -5; number <= 45; ++number)
    logos.insert(&*Sprite::Find("Title/ui_title_logo_" + std::string(Language::Of(number).logo)));
  EXPECT_EQ(logos.size(), 15u);
}

TEST(FirstLoadingBar, StaysAMomentAndFillsATenth) {
  const BootedGame game;
  World world;
  Settings::SetInt("DeviceLang", Language::Korean);
  BootedGame::Start();
  ASSERT_TRUE(BootedGame::RunUntil([&] { return bool(world.Find<ScreenCene::Screen>()); }));
  const Ref<ScreenCene::Screen> screen = world.Find<ScreenCene::Screen>();
  RunningGame::Run(0.78f);
  ASSERT_TRUE(screen);
  EXPECT_FLOAT_EQ(screen->LoadingGauge->Fill, 0.1f);
  EXPECT_THAT(screen->LoadingPercent->Text(), MatchesRegex("월드 불러오는 중\\.{1,4}   10%"));
  RunningGame::Run(0.1f);
  EXPECT_FALSE(screen);
}

using StartTest = GameTest;

TEST_F(StartTest, TheBarOnlyClimbsAndGoesOnAfterADownload) {
  const Ref<LoadingProgressBar> bar = Template::Find("Title/LoadingBar")->Make<LoadingProgressBar>();
  bar->ResetBar(10);
  bar->StartRoutine(bar->StartLoadingBarRoutine());
  bar->SetTarget(150, 100119);
  Wait(0.5f);
  EXPECT_NEAR(bar->percent, 40, 1);
  bar->SetTarget(-3, 0, "waiting");
  Wait(0.5f);
  EXPECT_NEAR(bar->percent, 40, 1);
  bar->Set(100, "done");
  Wait(0.1f);
  bar->Set(20, "again");
  bar->SetTarget(30, 100119);
  Wait(1);
  EXPECT_THAT(bar->LoadingPercent->Text(), MatchesRegex("Here we go\\.{0,4}    30%"));
  EXPECT_FLOAT_EQ(bar->LoadingGauge->Fill, 0.3f);
}

TEST_F(StartTest, TheTermsWantBothToggles) {
  root->HUD->ActivatePolicyPopup();
  for (const char* control : {"ToggleOne", "ToggleTwo", "ToggleOne", "OkBtn"}) Onlooker::Press(control);
  EXPECT_TRUE(Onlooker::Reads(97039));
  EXPECT_FALSE(root->VersionInfoDic.contains(VersionInfoType::PolicyAgree));
  for (const char* control : {"ToggleOne", "OkBtn"}) ASSERT_TRUE(Onlooker::Press(control));
  EXPECT_EQ(root->VersionInfoDic[VersionInfoType::PolicyAgree], "true");
  EXPECT_FALSE(root->HUD->PolicyPopup->object->IsShown());
}

TEST_F(StartTest, TheDocumentsOpenInThePlayersLanguage) {
  // The device refuses to open these addresses, and logs them.
  std::string said;
  const Log::Capture log([&](Log::Level, std::string_view line) { said += line.substr(line.find('"')); });
  PolicyPopup& popup = *root->HUD->PolicyPopup;
  std::tie(popup.LinkURL1, popup.LinkURL_KR1, popup.LinkURL_JP1) = std::tuple(" a\n", "b", "c");
  std::tie(popup.LinkURL2, popup.LinkURL_KR2, popup.LinkURL_JP2) = std::tuple("d", "e ", "f");
  for (const int language : {15, Language::Korean, Language::Japanese}) {
    root->DeviceLanguage = language;
    root->HUD->ActivatePolicyPopup();
    for (const char* link : {"Link1", "Link2"}) Onlooker::Press(link);
  }
  EXPECT_EQ(said, R"("a""d""b""e""c""f")");
}

TEST_F(StartTest, ASignInTellsItsIdOnceAndOnlyWhenItSucceeds) {
  ScriptedSignIn& service = SignIn::Use<ScriptedSignIn>();
  service.PlayerId = "7";
  LoginManager& login = *LoginManager::Instance();
  std::string ids;
  login.OnAuthenticateSuccessAction = [&](const std::string& id) { ids += id; };

  service.NextOutcome = Script::Outcome::Cancel;
  login.LinkAccountGoogle();
  Wait(1.2f);
  EXPECT_FALSE(Onlooker::Reads(100143));
  login.LinkAccountAppleOnAndroid();
  Wait(0.1f);
  EXPECT_TRUE(Onlooker::Reads(100143));

  service.NextOutcome = Script::Outcome::Success;
  login.LinkAccountGoogle();
  Wait(0.9f);
  EXPECT_EQ(ids, "");
  Wait(0.3f);
  login.LinkAccountAppleOnAndroid();
  Wait(0.1f);
  EXPECT_EQ(ids, "google7");
}

TEST_F(StartTest, OldSpendPointsBecomeMoneyOnceThePriceIsKnown) {
  UserData& user = *root->UserData;
  user.TotalSpendPoint = 2.5f;
  user.TotalSpendPrice = 10;
  EventRollovers::ConvertSpendPoints(0);
  EXPECT_EQ(user.TotalSpendPoint, 2.5f);
  EventRollovers::ConvertSpendPoints(Decimal(1.10));
  EXPECT_EQ(user.TotalSpendPoint, 0);
  EXPECT_EQ(user.TotalSpendPrice.ToText(), "13");
}

TEST_F(StartTest, TheRewardForTheTimeAwayNeedsLevelTenAndFiveMinutes) {
  const std::tuple<int, int, bool> cases[] = {{9, 86400, false}, {10, 299, false}, {10, 300, true}};
  for (const auto& [level, away, isDue] : cases) {
    root->UserData->PlayerLevel = level;
    root->UserData->OfflineTime = std::to_string(RunningGame::StartTime - away);
    EXPECT_EQ(bool(Arrival::ChooseNotice()), isDue) << level << ' ' << away;
  }

  // The message about restored purchases waits until the window of this reward is closed.
  ContentUI& content = *root->HUD->ContentUI;
  content.CreateMainWindows({});
  ASSERT_TRUE(BootedGame::RunUntil([&] {
    Tasks::WaitForWorkers();
    return bool(content.OfflinePopup);
  }));
  root->InApp->PurchaseRestored = true;
  Arrival::ChooseNotice().Run();
  EXPECT_TRUE(content.OfflinePopup->object->IsShownInTree());
  EXPECT_FALSE(root->InApp->PurchaseRestored);
  EXPECT_FALSE(Onlooker::Reads(100152));
  content.OfflinePopup->OnCloseAction.Run();
  EXPECT_TRUE(Onlooker::Reads(100152));
}

}  // namespace
}  // namespace kestrune
