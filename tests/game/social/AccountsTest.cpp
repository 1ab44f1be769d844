#include "engine/base/Settings.h"
#include "engine/device/ScriptedNotifications.h"
#include "engine/ui/Toggle.h"
#include "game/app/Localized.h"
#include "game/arena/UserInfoPopup.h"
#include "game/battle/stage/CutIn.h"
#include "game/data/ContentOpenLevel.h"
#include "game/gacha/SummonPopup.h"
#include "game/net/UserInfo.h"
#include "game/social/account/Leaving.h"
#include "game/social/account/LinkAccountPopup.h"
#include "game/social/channels/ChannelSelectPopup.h"
#include "game/social/options/CheatSetting.h"
#include "game/social/options/OptionSettingPopup.h"
#include "game/social/profile/ProfileChangeNickPopup.h"
#include "game/social/profile/ProfileDeletePopup.h"
#include "game/social/profile/ProfilePopup.h"
#include "harness/monkey/Phone.h"
#include "tests/game/social/SocialTest.h"

namespace kestrune {

namespace {

// The sixth send follows after 15.
constexpr float SecondsOfFiveSends = 12;

class AccountsTest : public SocialTest {
 protected:
  void SignInWithApple() {
    Root::Instance()->HUD->ActivatePlatformSelect();
    Press("AppleLoginBtn");
  }
  // A change of a topic and one of an asset, both unsaved.
  static void MakeProgress() {
    SaveManager::SetValue(User().ProfileIcon, 3, UserData::DataType::Property);
    SaveManager::SetAssetEncrypted(User().TowerCoin, 4321, Item::TowerCoin);
  }
  static bool IsTold(int text) {
    return BootedGame::RunUntil([text] { return Onlooker::Reads(text); }, 11);
  }
  static bool HasProgress() { return User().ProfileIcon == 3 && User().TowerCoin == 4321; }
  void ActAsLinked() { User().SetAccountInfo(Info::LoginType, "google"); }

  // The player signs in, loses all requests of that path or only their answers, and starts the game again, twice.
  void LinkLosing(const char* player, int channel, const char* path, bool isLinked, bool onlyAnswers = false) {
    SCOPED_TRACE(fmt::format("{} {}", path, onlyAnswers));
    signIn.PlayerId = fmt::format("-{}", player);
    StartAs(player, channel);
    Root::Instance()->SaveManger->Save(true);
    const std::string account = User().GetAccountInfo(Info::AccountID);
    const std::int64_t rubies = User().Dia;
    game.Server.Control().Add(
        {.path = path, .times = 5, .httpStatus = onlyAnswers ? 0 : 503, .unreadable = onlyAnswers});
    Root::Instance()->HUD->ActivatePlatformSelect();
    EXPECT_TRUE(Onlooker::Press("AppleLoginBtn"));
    RunningGame::Run(SecondsOfFiveSends);
    for (int run = 0; run < 2; ++run) {
      Start();
      Settle();
      EXPECT_EQ(User().GetAccountInfo(Info::AccountID), account);
      EXPECT_EQ(User().GetAccountInfo(Info::LoginType) == "apple", isLinked);
      EXPECT_EQ(User().Dia, rubies + (isLinked ? 1000 : 0)) << "run " << run;
    }
  }

  void LogOut() {
    ActAsLinked();
    OpenFromMenu("ProfileButton");
    Press("LogOutBtn");
    Agree();
  }
  void MoveToNewChannel() {
    ActAsLinked();
    OpenFromMenu("channelBtn");
    Press("serverListBtn");
    Press("ServerListSelectButton");
    Agree();
  }
  void LoadOtherAccount() {
    Windows().object->Show();
    Windows().ActivateProfileLoad("ready-month", {{1, 1}}, 1);
    Onlooker::Press("LoadBtn");
  }
  void ChangeLanguage() {
    OpenFromMenu("SettingButton");
    for (const char* button : {"LanguageBtn", "Kr", "ApplyBtn"}) Press(button);
    Agree();
  }
};

TEST_F(AccountsTest, LinkedOnOneDeviceAndLoadedOnAnother) {
  StartAs("ready-hour");
  MakeProgress();
  const std::int64_t rubies = User().Dia;
  const std::string account = User().GetAccountInfo(Info::AccountID);
  Windows().object->Show();
  Windows().ActivateLinkAccount();
  Settle();
  SignInWithApple();
  EXPECT_EQ(User().Dia, rubies + 1000);
  EXPECT_FALSE(Windows().LinkAccountPopup->LinkBtn->object->IsShown());
  Start();
  EXPECT_EQ(User().GetAccountInfo(Info::AccountID), account);
  EXPECT_EQ(User().GetAccountInfo(Info::LoginType), "apple");

  world.reset();
  const Files::Path firstDevice = Files::DataFolder();
  Files::SetDataFolder(firstDevice / "second");
  Settings::SetInt("DeviceLang", RunningGame::English);
  StartAs("ready-month");
  SignInWithApple();
  EXPECT_TRUE(Onlooker::Reads("lost for good"));
  EXPECT_FALSE(Onlooker::Reads(signIn.PlayerId));
  Onlooker::Press("LoadBtn");
  EXPECT_TRUE(Reboots());
  EXPECT_EQ(User().GetAccountInfo(Info::AccountID), account);
  EXPECT_TRUE(HasProgress());
  EXPECT_EQ(User().Dia, rubies + 1000);
  world.reset();
  Files::SetDataFolder(firstDevice);
}

TEST_F(AccountsTest, WhoeverLooksForHisFormerHeroDoesNotLinkTheNewOne) {
  StartAs("ready-hour");
  User().MaxStage = User().CurrentStage = User().CurrentSection = 0;
  SignInWithApple();
  EXPECT_TRUE(Onlooker::Reads(140004));
  EXPECT_NE(User().GetAccountInfo(Info::LoginType), "apple");
  Agree();
  Settle();
  EXPECT_EQ(User().GetAccountInfo(Info::LoginType), "apple");
}

TEST_F(AccountsTest, ALinkIsRewardedOnceWhateverIsLostOnTheWay) {
  LinkLosing("ready-hour", 1, "/auth/link_account", false);
  LinkLosing("ready-hour", 1, "/auth/link_account", true, true);
  LinkLosing("ready-month", 1, "/user/update/savedata", true);
}

TEST_F(AccountsTest, ALinkIsRewardedWithoutTheMoveOffTheDefaultChannel) {
  LinkLosing("ready-hour", -1, "/auth/change/channel", true);
}

TEST_F(AccountsTest, LinkingLeavesTheDefaultChannel) {
  StartAs("ready-hour");
  Root::Instance()->HttpRequest->ChangeChannel([](bool, int) {}, -1);
  Settle();
  StartAs("ready-hour", -1);
  ASSERT_EQ(User().GetChannel(), -1);
  Root::Instance()->RemoteData->ChangeChannelFromDefault = 2;
  User().PlayerLevel = ContentOpenLevel::PVP;
  // An account with the same number on another server may have saved more topics.
  Settings::SetInt(fmt::format("SavedTopics/https://game.example/api/v1/{}/2", User().GetAccountInfo(Info::AccountID)),
                   -1);
  SignInWithApple();
  EXPECT_TRUE(BootedGame::RunUntil([] { return !Root::Instance()->HUD->PVPButtonLock->IsShown(); }));
  Start();
  EXPECT_EQ(User().GetChannel(), 2);
  EXPECT_GT(User().PlayerLevel, 1);
}

TEST_F(AccountsTest, WhoWasGoneBeforeTheFirstBossesSoulSpokeLeavesTheDefaultChannelAtTheNextStage) {
  StartAs("ready-hour");
  Root::Instance()->HttpRequest->ChangeChannel([](bool, int) {}, -1);
  Settle();
  StartAs("ready-hour", -1);
  Root::Instance()->SetCurrentStage(1);
  Root::Instance()->SetCurrentSection(0);
  User().MaxStage = 10;
  Root::Instance()->LoadStage(false, false);
  EXPECT_TRUE(BootedGame::RunUntil([] { return User().GetChannel() == 1; }));
}

TEST_F(AccountsTest, LeavingAnAccountSavesFirstAndIsCalledOffWhenThatFails) {
  const struct {
    const char* name;
    std::function<void()> leave;
    const char* failingPath;
    const char* arrival;
  } ways[] = {{"logout", [this] { LogOut(); }, "/user/update_assets", "Customize"},
              {"channel", [this] { MoveToNewChannel(); }, "/user/update/savedata", "Customize"},
              {"load", [this] { LoadOtherAccount(); }, "/user/update/savedata", "Stage"}};
  for (const auto& way : ways) {
    SCOPED_TRACE(way.name);
    StartAs("ready-hour");
    const std::string account = User().GetAccountInfo(Info::AccountID);
    Settings::SetInt("PushM", 1);
    Settings::SetInt("ProfileDot", 1);
    const char* const kept[] = {"SavedTopics/x", "Chained/x", "OpenClaim/x", "OpenDeed/x", "OpenReport/x"};
    for (const char* key : kept) Settings::SetInt(key, 1);
    const std::string device = Settings::GetText("DeviceNumber");
    MakeProgress();
    Windows().SummonPopup->BuyCompletelyToggle->SetOn(true);
    game.Server.Control().Add({.path = way.failingPath, .times = 5, .httpStatus = 503});
    way.leave();
    EXPECT_TRUE(IsTold(140001));
    EXPECT_TRUE(BootedGame::IsIn("Stage") && User().DataInit && Time::Scale() > 0);
    EXPECT_FALSE(Onlooker::Reads(100117)) << "the save goes on by itself";
    EXPECT_EQ(User().GetAccountInfo(Info::PlayerID), "ready-hour");
    EXPECT_EQ(User().GetChannel(), 1);
    EXPECT_TRUE(Settings::Has("ProfileDot"));

    Root::Instance()->HUD->UIPopupWindow->OnBackButtonPressed();
    Windows().CloseAllContent();
    way.leave();
    ASSERT_TRUE(Reboots(way.arrival));
    EXPECT_NE(User().GetAccountInfo(Info::AccountID), account);
    EXPECT_FALSE(Settings::Has("ProfileDot"));
    EXPECT_EQ(Settings::GetInt("PushM"), 1);
    EXPECT_EQ(Settings::GetText("DeviceNumber"), device);
    for (const char* key : kept) EXPECT_TRUE(Settings::Has(key)) << key;
    EXPECT_FALSE(Windows().SummonPopup->BuyCompletelyToggle->IsOn());

    StartAs("ready-hour");
    EXPECT_TRUE(HasProgress());
    SaveManager::SetValue(User().ProfileIcon, 0, UserData::DataType::Property);
    SaveManager::SetAssetEncrypted(User().TowerCoin, 0, Item::TowerCoin);
    Root::Instance()->SaveManger->Save(true);
  }
}

TEST(NewAccountTest, ANewAccountBeginsAtOnceWhateverTheServerGivesIt) {
  for (const bool playsOnAnotherChannel : {false, true}) {
    SCOPED_TRACE(playsOnAnotherChannel);
    Phone phone(RunningGame::StartTime);
    phone.ServerData().Run(
        "CREATE TRIGGER gift AFTER INSERT ON accounts BEGIN INSERT INTO assets VALUES (NEW.id, 300002, 70); END");
    BootedGame::AcceptTerms();
    if (playsOnAnotherChannel) BootedGame::SaveAccount("ready-month", 2);
    // Another server may have had an account of that number.
    const auto [number] = *phone.ServerData().SelectFirst<int>("SELECT max(id) + 1 FROM accounts");
    const int channel = playsOnAnotherChannel ? 2 : -1;
    Settings::SetInt(fmt::format("SavedTopics/https://game.example/api/v1/{}/{}", number, channel), 1);
    phone.Start(0, 1);
    EXPECT_TRUE(BootedGame::RunUntil([] { return BootedGame::IsIn("Customize"); }));
    EXPECT_EQ(Root::Instance()->UserData->Dia, 70);
  }
}

TEST_F(AccountsTest, WhatChangesDuringTheLastUploadIsSavedToo) {
  StartAs("ready-hour");
  SaveManager::SetValue(User().ProfileIcon, 1, UserData::DataType::Property);
  LeaveAccount();
  ASSERT_TRUE(Root::Instance()->HttpRequest->IsBusy());
  MakeProgress();
  ASSERT_TRUE(Reboots());
  Start();
  EXPECT_TRUE(HasProgress());
}

TEST_F(AccountsTest, TimeGoesOnWhenACutInEndsDuringALastUploadThatFails) {
  StartAs("ready-hour");
  MakeProgress();
  game.Server.Control().Add({.path = "/user/update_assets", .times = 5, .httpStatus = 503});
  CutIn intro;
  intro.Freeze();
  LeaveAccount();
  intro.ReleaseTime();
  EXPECT_EQ(Time::Scale(), 0) << "the battle is held until the upload has ended";
  EXPECT_TRUE(IsTold(140001));
  EXPECT_EQ(Time::Scale(), 1);
}

TEST_F(AccountsTest, AGoogleLinkOutlastsARestart) {
  StartAs("ready-hour");
  signIn.PlayerId = "-ann";
  Root::Instance()->HUD->ActivatePlatformSelect();
  Press("GoolgeLoginBtn");
  ASSERT_TRUE(BootedGame::RunUntil([] { return User().GetAccountInfo(Info::LoginType) == "google"; }));
  Settle();
  Start();
  EXPECT_EQ(User().GetAccountInfo(Info::PlayerID), "google-ann");
  EXPECT_GT(User().PlayerLevel, 1);
}

TEST_F(AccountsTest, ALanguageIsAppliedAfterTheSaveAndKeepsTheLogin) {
  const ScriptedNotifications& device = Notifications::Use<ScriptedNotifications>();
  StartAs("ready-hour");
  Settings::SetInt("ProfileDot", 1);
  MakeProgress();
  game.Server.Control().Add({.path = "/user/update/savedata", .times = 5, .httpStatus = 503});
  ChangeLanguage();
  Settle();
  EXPECT_EQ(Settings::GetInt("DeviceLang"), RunningGame::English);

  Root::Instance()->HUD->UIPopupWindow->OnBackButtonPressed();
  Windows().CloseAllContent();
  const UserData* before = &User();
  ChangeLanguage();
  ASSERT_TRUE(Reboots());
  EXPECT_EQ(&User(), before);
  EXPECT_TRUE(Settings::Has("ProfileDot"));
  EXPECT_GT(Time::Scale(), 0);
  EXPECT_EQ(device.Reminders.begin()->second.title, LocalizedText(92250));
  Root::Instance()->HUD->SideMenuButton->Press();
  EXPECT_TRUE(Onlooker::Reads("공식 라운지"));
  Start();
  EXPECT_EQ(Root::Instance()->DeviceLanguage, RunningGame::Korean);
  EXPECT_TRUE(HasProgress());
}

TEST_F(AccountsTest, DeletionTakesTheExactPhraseUploadsNothingAndQuits) {
  StartAs("ready-hour");
  OpenFromMenu("ProfileButton");
  Press("DeleteAccountBtn");
  InputField& input = *Windows().ProfilePopup->ProfileDeletePopup->ConfirmInput;
  for (const char* phrase : {"", "delete my account", "Delete my account "}) {
    input.SetTyped(phrase);
    Press("ConfirmBtn");
    EXPECT_TRUE(User().DataInit);
  }
  MakeProgress();
  game.Server.Control().TakeRequests();
  input.SetTyped("Delete my account");
  Press("ConfirmBtn");
  EXPECT_TRUE(User().AccountInfoDic.empty());
  Root::Instance()->HUD->UIPopupWindow->OnBackButtonPressed();
  EXPECT_TRUE(Device::TakeQuitRequest());
  Root::Instance()->OnApplicationQuit();
  for (const ServerRequest& request : game.Server.Control().TakeRequests())
    EXPECT_EQ(request.path.find("/user/update"), std::string::npos);
}

TEST_F(AccountsTest, TheNicknameIsCheckedAndChangedOnce) {
  StartAs("ready-hour");
  OpenFromMenu("ProfileButton");
  ProfilePopup& profile = *Windows().ProfilePopup;
  const auto change = [&](std::string_view name) {
    profile.ChangeNickBtn->Press();
    profile.ProfileChangeNickPopup->NickNameFiled->SetTyped(name);
    profile.ProfileChangeNickPopup->ChangeNickBtn->Press();
    Settle();
    profile.ProfileChangeNickPopup->object->Hide();
  };
  const std::pair<std::string, int> refused[] = {{"a", 100156},   {"a b c d e f", 73003}, {"123456789", 100156},
                                                 {"ab🐉", 73003}, {"e\u0301", 100156},    {"ㅋㅋ", 73003}};
  for (const auto& [name, text] : refused) {
    change(name);
    EXPECT_TRUE(Onlooker::Reads(text)) << name;
  }
  game.Server.Control().Add({.path = "/user/change_nickname", .result = -2});
  change("Ann");
  EXPECT_TRUE(Onlooker::Reads(100114));
  EXPECT_EQ(User().NickChange, 0);
  Root::Instance()->SaveManger->Save(true);
  change("A_n-n123");
  EXPECT_EQ(Root::Instance()->HUD->Nickname->Text(), "A_n-n123");
  Windows().ActivateUserInfoPopup(User().GetAccountInfo(UserData::AccountInfoType::AccountID), 0);
  Settle();
  EXPECT_EQ(Windows().UserInfoPopup->Nickname->Text(), "A_n-n123") << "what others see";
  EXPECT_FALSE(profile.ChangeNickBtn->object->IsShown());
  Start();
  EXPECT_EQ(User().NickChange, 1);
}

TEST_F(AccountsTest, TheCheatPanelNeedsATestVersionAndItsChangesAreSaved) {
  StartAs("ready-hour");
  OpenFromMenu("SettingButton");
  EXPECT_FALSE(Onlooker::Press("CheatBtn"));
  game.Server.Control().ChangeRemoteConfiguration(Json::MakeObject({{"AOS_TEST_VERSION", "1.0.0"}}));
  Start();
  OpenFromMenu("SettingButton");
  Press("CheatBtn");
  const Ref<CheatSetting> panel = Windows().OptionSettingPopup->object->GetInChildren<CheatSetting>();
  for (const Ref<Button>& button : {panel->Level, panel->Coworker, panel->Skill, panel->DragonSword, panel->DragonLevel,
                                    panel->Ticket, panel->Gold, panel->Ruby})
    button->Press();
  for (const char* number : {"0", "-3", "x"}) {
    panel->StageInput->SetTyped(number);
    panel->Stage->Press();
    EXPECT_FALSE(Onlooker::Reads("Moving Stage"));
  }
  panel->StageInput->SetTyped("100");
  panel->Stage->Press();
  Agree();
  ASSERT_TRUE(Reboots());
  EXPECT_TRUE(User().Cheat);
  EXPECT_EQ(User().CurrentStage * 10 + User().CurrentSection, 99);
  EXPECT_EQ(User().PlayerLevel, 60);
  EXPECT_EQ(User().DragonSwordLevel, 120);
  EXPECT_EQ(User().Dia, 10000);
}

}  // namespace

}  // namespace kestrune
