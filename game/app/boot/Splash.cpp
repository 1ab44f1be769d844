#include "game/app/boot/Splash.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/base/TextFormat.h"
#include "engine/device/Attribution.h"
#include "engine/device/Device.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Template.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/SFXManager.h"
#include "game/app/Texts.h"
#include "game/app/boot/Arrival.h"
#include "game/app/boot/LoadingProgressBar.h"
#include "game/app/boot/VersionCheck.h"
#include "game/app/device/AppInfo.h"
#include "game/app/device/Language.h"
#include "game/app/services/ATTManager.h"
#include "game/app/services/AdManager.h"
#include "game/app/services/AnalyticsManager.h"
#include "game/app/services/LoginManager.h"
#include "game/data/GameData.h"
#include "game/growth/hero/CustomizePopup.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/hud/HUD.h"
#include "game/net/CDNManager.h"
#include "game/net/HttpRequest.h"
#include "game/net/RemoteData.h"
#include "game/net/UserInfo.h"
#include "game/net/requests/GuildInfo.h"
#include "game/net/requests/MailInfo.h"
#include "game/net/requests/Ranking.h"
#include "game/rules/TimeManager.h"
#include "game/shop/InAppPurchase.h"
#include "game/social/PolicyPopup.h"
#include "game/social/account/LinkReward.h"
#include "game/social/account/PlatformSelectWindow.h"
#include "game/social/chat/ChatManager.h"
#include "game/state/SaveManager.h"
#include "game/ui/ConnectionLostPopup.h"
#include "game/ui/ContentUI.h"
#include "game/ui/ContentWindow.h"
#include "game/ui/TwoButtonPopup.h"
#include "game/ui/UIPopupWindow.h"

namespace kestrune {

REGISTER(Splash);

namespace {

using Info = UserData::AccountInfoType;

constexpr int PreparingText = 100048, FetchingText = 100118, ReadyText = 100119, UpdateText = 100141,
              BetaEndedText = 100146, StateUnreadableText = 100900, AccountUnreadableText = 100901,
              WindowMissingText = 100902, LoadIncompleteText = 100904, StartAnewText = 100905;
constexpr float SecondsBeforeOpening = 0.5f;

void Track(std::string_view event) {
  AnalyticsManager::Instance()->TrackEvent(event);
}

Routine Halt() {
  for (;;) co_await NextFrame{};
}

void ShowEnd(std::string text, Action ok = &Device::Quit) {
  const Root& root = *Root::Instance();
  root.HUD->ActivateLoading(false);
  root.HttpRequest->Dialogs->ShowMessage(std::move(text), std::move(ok));
}

Routine EndWith(std::string text, Action ok = &Device::Quit) {
  ShowEnd(std::move(text), std::move(ok));
  co_await Halt();
}

Routine Ask(std::string text, std::shared_ptr<bool> saidOk) {
  Root::Instance()->HUD->ActivateLoading(false);
  const Ref<UIPopupWindow> window = Root::Instance()->HUD->UIPopupWindow;
  window->object->Show();
  window->ShowTwoButtonMsgPop([saidOk] { *saidOk = true; }, [window] { window->object->Hide(); }, std::move(text));
  co_await Until{[window] { return !window->TwoButtonPop->object->IsShown(); }};
}

// With `goOnWithOk`, OK lets the boot go on and the other answer runs `end`; without it, the other way round.
Routine WaitForChoice(std::string text, bool goOnWithOk, Action end) {
  const auto saidOk = std::make_shared<bool>(false);
  co_await Ask(std::move(text), saidOk);
  if (*saidOk == goOnWithOk) co_return;
  end.Run();
  co_await Halt();
}

void LeaveForStore() {
  const std::string& link = Root::Instance()->RemoteData->Market_Google;
  if (!link.empty()) Device::OpenAddress(link);
  Device::Quit();
}

void MakePlayerRecords() {
  Root& root = *Root::Instance();
  // Without a server the new state is read from the files, so the present one is written to them first.
  if (!root.serverData && root.UserData && root.UserData->DataInit) root.UserData->SaveAllData();
  // The clock would do its daily resets on a state that is not loaded yet.
  root.TimeManager->timeInit = false;
  root.UserData = Held<UserData>::Make();
  root.GuildInfo = Held<GuildInfo>::Make();
  root.UserInfo = Held<UserInfo>::Make();
  root.Ranking = Held<Ranking>::Make();
  root.Mail = Held<MailInfo>::Make();
}

}  // namespace

bool Splash::IsAsking() {
  const Ref<HUD> hud = Root::Instance() ? Root::Instance()->HUD : nullptr;
  return hud && (IsOpen(hud->PolicyPopup) || IsOpen(hud->UIPopupWindow) || IsOpen(hud->ConnectionLost) ||
                 IsOpen(hud->PlatformSelectWindow));
}

// The title's figures stand still while a question is open: then nothing needs drawing, however long the player reads.
void Splash::OnFrame() {
  if (IsAsking() != still.empty()) return;
  if (still.empty()) {
    object->ForEachInChildren<Skeleton>(
        [this](Skeleton& figure) { still.emplace_back(&figure, std::exchange(figure.TimeScale, 0)); });
    return;
  }
  for (const auto& [figure, speed] : still)
    if (figure) figure->TimeScale = speed;
  still.clear();
}

Routine Splash::Boot() {
  TextLayout::SetLanguage(Language::Of(Language::OfDevice()).code);
  loadingProgressBar->ResetBar(10);
  StartRoutine(loadingProgressBar->StartLoadingBarRoutine());
  ShowProgress(11);
  if (!Root::Instance()) co_await LoadRoot();
  FirstCamera->Hide();
  Root& root = *Root::Instance();

  Track("title_screen_display");
  ShowProgress(20);
  SetBG();
  Track("loading_title");
  co_await root.LoadVersionInfo();

  co_await LoadRemoteData();
  Attribution::Get().Start();
  if (!root.CDNManager->downloadItems.empty()) co_await DownloadTables();
  co_await LoadTables();
  if (root.HttpRequest->OverLappedLogin) co_await EndWith(Localized(Texts::OnAnotherDevice));
  co_await AskForTerms();

  ShowVersion();
  AdManager::Instance()->InitAd();
  root.ATT->ShowATT();
  ShowProgress(40, PreparingText);
  if (!LoginManager::Instance()->LoginDone) co_await LoadPlayer();

  root.InApp->InitializePurchasing();
  root.UpdatePlayerStat();
  root.ChatManager->DoLoadForbiddenWords();
  co_await CreatePopups();

  root.TimeManager->CheckServerTime();
  co_await Until{[&root] { return !root.TimeManager->checkingServerTime; }};
  co_await HandOver();
}

void Splash::ShowProgress(int percent, int text) {
  loadingProgressBar->SetTarget(percent, text, {}, text == 0);
}

// --- The application

Routine Splash::LoadRoot() {
  Template::Loading loading = Template::Load("Root");
  // Meanwhile the root's assets with the most skeletons are read, each in a frame of its own.
  for (const char* asset : {"DragonSwordData", "TransformationData"}) {
    co_await NextFrame{};
    DataAsset::Load(asset);
  }
  co_await NextFrame{};
  co_await loading;
  ShowProgress(15);
  const Ref<Template> source = loading.Result();
  if (!source) {
    Log::Error("There is no root to start the game with");
    loadingProgressBar->SetTarget(100, 0, "Failed");
    co_await Halt();
  }
  const Ref<Root> root = source->Make<Root>();
  root->object->Keep();
  // By the next frame, second copies of services that already existed have destroyed themselves.
  co_await NextFrame{};
  root->serverData = true;
  root->LoadFromUserJson = root->ClearAtlasCache = false;
  root->TD = AnalyticsManager::Instance();
  root->SFXManager = SFXManager::Instance();
  co_await NextFrame{};
}

void Splash::SetBG() {
  const std::string path = fmt::format("Title/ui_title_logo_{}", Language::Of(Root::Instance()->DeviceLanguage).logo);
  Logo->Sprite = Sprite::Find(path);
  if (!Logo->Sprite) Log::Error("[SetBG] Failed to load sprite at path: {}", path);
  Logo->object->Show();
}

void Splash::ShowVersion() {
  const Root& root = *Root::Instance();
  const auto tables = root.VersionInfoDic.find(VersionInfoType::ResVersion);
  Version->SetText(fmt::format("ver. {} ({})   res v{}", AppInfo::Version,
                               root.RemoteData->IsTestVersion() ? "TEST" : "LIVE",
                               tables != root.VersionInfoDic.end() ? tables->second : "0"));
}

// --- Configuration and tables

Routine Splash::LoadRemoteData() {
  Root& root = *Root::Instance();
  root.IsOnTutorial = false;
  if (root.TestServerSet)
    root.HttpRequest->SetServerToTest();
  else
    root.HttpRequest->SetServerToLive();
  const auto remote = root.RemoteData = Held<RemoteData>::Make();
  const auto answer = [remote](bool ok, const Json& data) {
    ok ? remote->InitRemoteData(data) : ShowEnd("Error Load Remote Data");
  };
  if (root.serverData)
    root.HttpRequest->GetRemoteData(answer, true);
  else
    remote->LoadDone = true;
  co_await Until{[remote] { return remote->LoadDone; }};
}

Routine Splash::DownloadTables() {
  Root& root = *Root::Instance();
  const Ref<LoadingProgressBar> bar = loadingProgressBar;
  const int tempProgressBar = bar->percent;
  bar->ResetBar(0);
  bar->SetTarget(0, 0, "downloading");
  root.CDNManager->onProgressChanged = [bar](float share, std::int64_t downloaded, std::int64_t total) {
    if (!bar) return;
    bar->Set(int(share * 100), FormatText("{0} {1:0.0} KB / {2:0.0} KB ({3:0.0}%)", "Downloading",
                                          double(downloaded) / 1024, double(total) / 1024, share * 100));
  };
  Track("cdn_download_start");
  root.CDNManager->StartDownload();
  co_await Until{[&root] { return root.CDNManager->isDone; }};

  Track("cdn_download_complete");
  root.CDNManager->onProgressChanged = {};
  root.SaveVersionData();
  bar->Set(tempProgressBar, LoadingProgressBar::GetDefaultLoadingMsg());
}

Routine Splash::LoadTables() {
  Root& root = *Root::Instance();
  ShowProgress(30);
  co_await root.LoadGameData();
  if (root.TableFaults.empty()) co_return;
  // The next start fetches all of them anew.
  root.SetVersionInfo(VersionInfoType::ResVersion, "0");
  root.SaveVersionData();
  // The server gives its newest tables to all versions of the game, and an older version may be unable to read them.
  co_await CheckVersion();
  co_await EndWith(fmt::format("The game's data is damaged. Please start it again.\n({})", root.TableFaults.front()));
}

// --- The player

Routine Splash::AskForTerms() {
  const Root& root = *Root::Instance();
  ShowProgress(35, PreparingText);
  if (!root.VersionInfoDic.contains(VersionInfoType::PolicyAgree)) root.HUD->ActivatePolicyPopup();
  co_await Until{[&root] { return !root.HUD->PolicyPopup->object->IsShown(); }};
}

Routine Splash::LoadPlayer() {
  Root& root = *Root::Instance();
  MakePlayerRecords();
  if (root.serverData) {
    co_await CheckVersion();
    co_await LoadAccount();
    co_await LogIn();
  }
  ShowProgress(50, FetchingText);
  co_await root.LoadUserData();
  while (root.UserData->IsLoadIncomplete) {
    const auto triesAgain = std::make_shared<bool>(false);
    co_await Ask(Localized(LoadIncompleteText), triesAgain);
    if (!*triesAgain) co_await WaitForChoice(Localized(StartAnewText), true, &Device::Quit);
    root.UserData->AcceptsIncompleteLoad = !*triesAgain;
    co_await root.LoadUserData();
  }
  // To go on would upload a new player's state over the real one.
  if (!root.UserData->DataInit) co_await EndWith(Localized(StateUnreadableText));
}

Routine Splash::CheckVersion() {
  const Root& root = *Root::Instance();
  const VersionVerdict verdict = JudgeVersion(AppInfo::Identifier, AppInfo::Version, *root.RemoteData);
  // Without tables there are no texts in the player's language.
  const std::string ended = root.GameData ? Localized(BetaEndedText) : "This test version has ended.";
  const std::string update = root.GameData ? Localized(UpdateText) : "A new version is waiting in the store.";
  if (verdict == VersionVerdict::BetaEnded) co_await EndWith(ended);
  if (verdict == VersionVerdict::UpdateForced) co_await EndWith(update, &LeaveForStore);
  if (verdict == VersionVerdict::UpdateOffered) co_await WaitForChoice(update, false, &LeaveForStore);
  Log::Info("version check done");
}

Routine Splash::LoadAccount() {
  Root& root = *Root::Instance();
  ShowProgress(45, FetchingText);
  co_await root.LoadAccountInfo();
  // Nobody becomes a new guest without knowing that there was an account.
  if (root.UserData->AccountFileDamaged) co_await WaitForChoice(Localized(AccountUnreadableText), true, &Device::Quit);
}

std::string Splash::GetLoginType() {
  const auto& record = Root::Instance()->UserData->AccountInfoDic;
  const auto type = record.find(Info::LoginType);
  if (type == record.end() || type->second == "Guest") return "guest";
  return type->second == "Google" ? "google" : type->second == "Apple" ? "apple" : type->second;
}

Routine Splash::LogIn() {
  const Root& root = *Root::Instance();
  LoginManager& login = *LoginManager::Instance();
  const auto loginSuccess = std::make_shared<bool>(false);
  if (root.UserData->AccountInfoDic.contains(Info::PlayerID)) {
    std::string id = root.UserData->GetAccountInfo(Info::PlayerID);
    if (id.starts_with("a_")) id.erase(0, 2);
    ShowProgress(60, PreparingText);
    login.OnLoginSuccessAction = [loginSuccess] { *loginSuccess = true; };
    login.StartLogin(id, GetLoginType(), root.UserData->GetAccountInfo(Info::NickName));
  } else {
    login.OnLoginSuccessAction = [loginSuccess, hud = root.HUD] {
      *loginSuccess = true;
      hud->DeactivatePlatformSelect();
      hud->ActivateLoading(true, 0);
    };
    login.LoginGuest();
  }
  co_await Until{[loginSuccess] { return *loginSuccess; }};
}

// --- Into the game

Routine Splash::CreatePopups() {
  ContentUI& contentUI = *Root::Instance()->HUD->ContentUI;
  ShowProgress(60, PreparingText);
  if (contentUI.HeroPopup) {
    contentUI.HeroPopup->CustomizeFrame->customizingDic.clear();
    contentUI.HeroPopup->LoadAttachment();
    co_return;
  }
  const auto missing = std::make_shared<std::string>();
  contentUI.CreateMainWindows([missing](bool made, std::string_view path) {
    if (!made) *missing = path;
  });
  ShowProgress(95, PreparingText);
  co_await Until{[&contentUI] { return !contentUI.IsMakingWindows(); }};
  if (!missing->empty()) co_await EndWith(Localized(WindowMissingText, *missing));
}

Routine Splash::HandOver() {
  Root& root = *Root::Instance();
  ShowProgress(100, ReadyText);
  Arrival::Prepare();
  if (!Arrival::IsReturning()) {
    co_await RealSeconds{SecondsBeforeOpening};
    root.LoadCustomize();
    co_return;
  }
  if (!root.UserData->BaseCustomSet)
    SaveManager::SetValue(root.UserData->BaseCustomSet, true, UserData::DataType::UserInfo);
  root.OnSceneStageActiveAction = [notice = Arrival::ChooseNotice()]() mutable {
    notice.Run();
    PayLinkReward();
  };
  loadingProgressBar->Set(100, Localized(PreparingText));
  root.StartAutoSave();
  root.LoadStage(false, false);
}

}  // namespace kestrune
