#include "game/app/boot/Arrival.h"

#include "engine/device/Device.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/app/device/AppInfo.h"
#include "game/app/services/LocalNotificationManager.h"
#include "game/data/ContentOpenLevel.h"
#include "game/guild/GuildDeeds.h"
#include "game/guild/Membership.h"
#include "game/hud/HUD.h"
#include "game/net/HttpRequest.h"
#include "game/net/RemoteData.h"
#include "game/net/ServerValue.h"
#include "game/net/requests/GameLog.h"
#include "game/net/requests/GuildInfo.h"
#include "game/net/requests/OpenNote.h"
#include "game/rules/EventRollovers.h"
#include "game/rules/ReachedLevels.h"
#include "game/rules/TimeManager.h"
#include "game/shop/InAppPurchase.h"
#include "game/shop/gifts/OfflinePopup.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"

namespace kestrune {

namespace {

constexpr std::int64_t ShortestTimeAway = 300;

void ReportLogin() {
  const Root& root = *Root::Instance();
  const Json value =
      Json::MakeObject({{"Platform", "AOS"},
                        {"LoginType", root.UserData->GetAccountInfo(UserData::AccountInfoType::LoginType)},
                        {"Dev", Device::Model()},
                        {"Ver", AppInfo::Version}});
  root.HttpRequest->SendLog("Login", value, root.TimeManager->NowTime, GameLog::Login);
}

// The profile is filled now and shown in the town.
void FillGuildProfile(const GuildData* guild) {
  HUD& hud = *Root::Instance()->HUD;
  hud.SetGuildProfile(guild);
  hud.DeactivateGuildProfile();
}

void LoadGuild() {
  const Root& root = *Root::Instance();
  const int id = root.GuildInfo->MyGuildData->id;
  const auto take = [](const GuildData* guild) {
    FillGuildProfile(guild);
    if (guild || !Membership::HasGuild()) GuildDeeds::Resume();
  };
  if (id == 0) return take(nullptr);
  root.HttpRequest->LoadMyGuildInfo(id, [take, info = root.GuildInfo](int result, Held<GuildData> guild) {
    // Another account may have logged in meanwhile.
    if (info.Get() == Root::Instance()->GuildInfo.Get()) take(Membership::TakeReply(result, guild));
  });
}

void ShowPurchaseRestored() {
  Root::Instance()->InApp->PurchaseRestored = false;
  Toast(Texts::GoodsInTheMail);
}

void ShowOfflineReward() {
  const Root& root = *Root::Instance();
  ContentUI& content = *root.HUD->ContentUI;
  content.object->Show();
  content.ActivateOfflinePopup();
  if (std::exchange(root.InApp->PurchaseRestored, false)) content.OfflinePopup->OnCloseAction = &ShowPurchaseRestored;
}

}  // namespace

void Arrival::Prepare() {
  Root& root = *Root::Instance();
  OpenNote::ForgetSettled();
  ReportLogin();
  root.localNotification->SetLoginRewardNotifications();
  LoadGuild();

  root.HUD->InitialPopupLoad = true;
  root.HUD->Initialize();
  root.HUD->CheckTownNotice();

  CountReachedLevels();
  root.InitNewMapQuestProgress();

  root.RemoteData->SetCurrentConsumeEvent();
  root.RemoteData->SetCurrentTotalSpendEvent();
  EventRollovers::AtLogin();
  root.InApp->SettleRestored();
  root.HttpRequest->SendOpenReports();
}

bool Arrival::IsReturning() {
  const UserData& user = *Root::Instance()->UserData;
  return user.BaseCustomSet || user.PlayerLevel >= 2;
}

Action Arrival::ChooseNotice() {
  const Root& root = *Root::Instance();
  const std::int64_t away = root.TimeManager->NowTime - ServerNumber<std::int64_t>(Json(root.UserData->OfflineTime), 0);
  if (root.UserData->PlayerLevel >= ContentOpenLevel::OfflineReward && away >= ShortestTimeAway)
    return &ShowOfflineReward;
  if (root.InApp->PurchaseRestored) return &ShowPurchaseRestored;
  return {};
}

}  // namespace kestrune
