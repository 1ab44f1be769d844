#include "game/social/account/Leaving.h"

#include <algorithm>
#include <memory>

#include "engine/base/SettingKeys.h"
#include "engine/base/Settings.h"
#include "engine/scene/Time.h"
#include "game/app/Root.h"
#include "game/app/boot/ReturnToBoot.h"
#include "game/app/services/AnalyticsManager.h"
#include "game/app/services/LoginManager.h"
#include "game/battle/stage/CutIn.h"
#include "game/gacha/GachaPopup.h"
#include "game/net/HttpRequest.h"
#include "game/rules/TimeManager.h"
#include "game/social/chat/ChatManager.h"
#include "game/social/chat/ChatPopup.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"

namespace kestrune {

namespace {

constexpr int NotSavedText = 140001;
constexpr int MostUploads = 3;
constexpr double LongestUpload = 10;

// The player's options, what identifies the device, and what is kept for each account by its id.
constexpr std::string_view KeptKeys[] = {
    "DeviceLang", "Vol_BGM", "Vol_SFX", "BGM", "SFX", "PushM", "PowerSave", "DeviceNumber", "LocalNotificationMap"};
constexpr std::string_view KeptPrefixes[] = {"SavedTopics/", "Chained/", "OpenClaim/", "OpenDeed/", "OpenReport/"};

bool IsKept(std::string_view key) {
  return std::ranges::count(KeptKeys, key) > 0 ||
         std::ranges::any_of(KeptPrefixes, [key](std::string_view prefix) { return key.starts_with(prefix); });
}

Routine UploadThen(Action leave) {
  Root& root = *Root::Instance();
  SaveManager& saves = *root.SaveManger;
  // The pause is a cut-in, so that the battle stays frozen when another one begins or ends during the upload.
  CutIn pause;
  pause.Freeze();
  ShowLoading(true);

  root.SaveVersionData();
  saves.ResetSavetime();
  const auto topicsAccepted = std::make_shared<bool>(false);
  // What runs in real time, like a coin on its way to the counter, may change the state during an upload.
  for (int round = 0; round < MostUploads; ++round) {
    const auto assetsSent = saves.ChangedAssetTypes.Now();
    const auto topicsSent = saves.ChangedDataTypes.Now();
    *topicsAccepted = false;
    saves.SaveAsset(false);
    saves.SaveDatas(false, [topicsAccepted] { *topicsAccepted = true; });
    for (const double end = Time::RealNow() + LongestUpload; root.HttpRequest->IsBusy() && Time::RealNow() < end;) {
      // Any other request that ends meanwhile hides the loading veil.
      ShowLoading(true);
      co_await NextFrame{};
    }
    const bool hasChanged = saves.ChangedAssetTypes.Now() != assetsSent || saves.ChangedDataTypes.Now() != topicsSent;
    const bool assetsRefused = std::ranges::any_of(saves.ChangedAssetTypes.List(), [&](Item asset) {
      return !saves.ChangedAssetTypes.WasMarkedSince(asset, assetsSent);
    });
    if (!*topicsAccepted || assetsRefused || !hasChanged) break;
  }
  ShowLoading(false);
  pause.ReleaseTime();
  if (*topicsAccepted && saves.ChangedAssetTypes.IsEmpty() && root.UserData->DataInit) {
    root.SetTimeScale(0);
    // As at a normal quit, the last save notes that the server's list has the same assets (AreAssetsListed).
    saves.SaveDatas(true);
    leave.Run();
  } else {
    WarningToast(NotSavedText);
  }
}

}  // namespace

void SaveThen(Action leave) {
  Root& root = *Root::Instance();
  if (root.serverData) {
    root.SaveManger->StartRoutine(UploadThen(std::move(leave)));
  } else {
    root.SaveManger->Save();
    leave.Run();
  }
}

void LeaveAccount(std::function<void(UserData&)> chooseAccount) {
  SaveThen([chooseAccount = std::move(chooseAccount)] {
    const Root& root = *Root::Instance();
    if (chooseAccount) chooseAccount(*root.UserData);
    root.SaveManger->SaveAccount();
    EndLogin();
    root.ChatManager->Disconnect();
    if (root.ChatManager->ChatPopup) root.ChatManager->ChatPopup->Clear();
    if (const Ref<GachaPopup> summons = ContentUI::Instance().GachaPopup) summons->IsBuyCompletely(false);
    ReturnToBoot();
  });
}

void EndLogin() {
  const Root& root = *Root::Instance();
  root.TD->TrackAllUserSet();
  root.TD->Logout();
  if (LoginManager* login = LoginManager::Instance()) login->LoginDone = false;
  root.TimeManager->timeInit = false;
  root.UserData->DataInit = false;
  for (const std::string& key : SettingKeys())
    if (!IsKept(key)) Settings::Delete(key);
  Settings::Flush();
}

void ClearAccountRecord(UserData& state) {
  state.AccountInfoDic.clear();
  state.ChosenChannel.clear();
}

}  // namespace kestrune
