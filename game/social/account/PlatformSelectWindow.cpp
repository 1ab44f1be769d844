#include "game/social/account/PlatformSelectWindow.h"

#include "engine/ui/Button.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/app/services/AnalyticsManager.h"
#include "game/hud/HUD.h"
#include "game/hud/main/LevelOpenings.h"
#include "game/net/HttpRequest.h"
#include "game/net/RemoteData.h"
#include "game/net/requests/OpenDeed.h"
#include "game/rules/PlayerFacts.h"
#include "game/social/account/LinkAccountPopup.h"
#include "game/social/account/LinkReward.h"
#include "game/social/profile/ProfilePopup.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"
#include "game/ui/Shortcuts.h"

namespace kestrune {

REGISTER(PlatformSelectWindow);

namespace {

using Info = UserData::AccountInfoType;

constexpr int NeedsServerText = 140003, NoHeroYetText = 140004;
constexpr int FirstStageProgress = 10;

std::string ServerName(LoginType type) {
  return type == LoginType::Apple ? "apple" : "google";
}

}  // namespace

void PlatformSelectWindow::OnCreate() {
  GoolgeLoginBtn->OnClick.Add(this, [this] { SignInWith(LoginType::Google); });
  AppleLoginBtn->OnClick.Add(this, [this] { SignInWith(LoginType::Apple); });
  CloseBtn->OnClick.Add(this, &PlatformSelectWindow::OnBackButtonPressed);
}

void PlatformSelectWindow::Initialize() {
  for (const Ref<Button>& button : {GoolgeLoginBtn, AppleLoginBtn, CloseBtn}) button->object->Show();
  OnLinkSuccessFirstAction = PayLinkReward;
}

void PlatformSelectWindow::OnBackButtonPressed() {
  Root::Instance()->HUD->DeactivatePlatformSelect();
}

void PlatformSelectWindow::SignInWith(LoginType type) {
  AnalyticsManager& analytics = *Root::Instance()->TD;
  analytics.TrackEventStr("login_type_select", ServerName(type) + "_login_select");
  if (!Root::Instance()->serverData) return Toast(NeedsServerText);
  analytics.TrackEventStr("login_try", ServerName(type) + "_login_try");
  LoginManager& login = *LoginManager::Instance();
  if (login.LoginDone) ShowLoading(true);
  login.OnAuthenticateSuccessAction = [this, type, isLoggedIn = login.LoginDone](std::string playerID) {
    if (type == LoginType::Google && playerID.starts_with("a_")) playerID.erase(0, 2);
    if (isLoggedIn) return Check(playerID, type);
    Root::Instance()->UserData->SetAccountInfo(Info::LoginType, ServerName(type));
    LoginManager::Instance()->StartLogin(playerID, ServerName(type), "");
  };
  type == LoginType::Apple ? login.LinkAccountAppleOnAndroid() : login.LinkAccountGoogle();
}

void PlatformSelectWindow::Check(const std::string& playerID, LoginType type) {
  Root::Instance()->HttpRequest->CheckAccount(
      playerID, [=, this](bool ok, bool hasAccount, const std::vector<AccountData>& accounts) {
        const auto link = [=, this] {
          ShowLoading(true);
          Link(playerID, type);
        };
        // Whoever signs in with a new hero may be looking for the one whom he has played before.
        const bool isNew = PlayerFacts::FurthestProgress(*Root::Instance()->UserData) < FirstStageProgress;
        if (ok && !hasAccount && !isNew) return link();
        ShowLoading(false);
        if (!ok) return;
        if (!hasAccount) return Confirm(Localized(NoHeroYetText), link);
        Root::Instance()->HUD->DeactivatePlatformSelect();
        ShownContentUI().ActivateProfileLoad(playerID, accounts, int(type));
      });
}

void PlatformSelectWindow::Link(const std::string& playerID, LoginType type) {
  const std::string former = Root::Instance()->UserData->GetAccountInfo(Info::PlayerID);
  OpenDeed::Link.Begin(
      Json::MakeObject({{"former", former}, {"player_id", playerID}, {"login_type", ServerName(type)}}));
  Root::Instance()->HttpRequest->LinkAccount(playerID, ServerName(type), [this, type](bool ok, int) {
    if (!ok) {
      OpenDeed::Link.Forget();
      ShowLoading(false);
      return Toast(Texts::OneMoment);
    }
    // The guest's id leads nowhere from now on, so the new one must reach the device at once.
    const Root& root = *Root::Instance();
    root.UserData->SetAccountInfo(Info::LoginType, ServerName(type));
    root.SaveManger->SaveAccount();
    // Whatever goes wrong from here on, the account is linked.
    if (OnLinkSuccessFirstAction) OnLinkSuccessFirstAction();
    root.HttpRequest->IsDefaultChannel() ? LeaveDefaultChannel() : FinishLink();
  });
}

void PlatformSelectWindow::LeaveDefaultChannel() {
  const Root& root = *Root::Instance();
  const auto moved = [this, &root](bool, int channel) {
    root.UserData->SetAccountInfo(Info::Channel, std::to_string(channel));
    root.SaveManger->SaveAccount();
    root.HUD->CheckDefaultChannel(false);
    OpenChannelContents(*root.HUD);
    FinishLink();
  };
  root.HttpRequest->ChangeChannel(moved, root.RemoteData->ChangeChannelFromDefault);
}

void PlatformSelectWindow::FinishLink() {
  const Root& root = *Root::Instance();
  HUD& hud = *root.HUD;
  if (const auto profile = hud.ContentUI->ProfilePopup) profile->CheckAccountPlatform();
  if (const auto prompt = hud.ContentUI->LinkAccountPopup) prompt->ShowLinked();
  ShowLoading(false);
  hud.DeactivatePlatformSelect();
  hud.CheckLinkAccountButton();
  hud.CheckLinkAccountNotice();
  hud.CheckNewProfileNotice();
  // The player may go on at another device right away.
  root.SaveManger->Save();
}

}  // namespace kestrune
