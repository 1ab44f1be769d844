#include "game/app/services/LoginManager.h"

#include <fmt/format.h>

#include <algorithm>
#include <limits>

#include "engine/base/Random.h"
#include "engine/base/TextFormat.h"
#include "engine/scene/World.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/app/device/AppInfo.h"
#include "game/app/services/AnalyticsManager.h"
#include "game/hud/HUD.h"
#include "game/net/HttpRequest.h"
#include "game/net/RemoteData.h"
#include "game/net/ServerErrorCode.h"
#include "game/net/ServerValue.h"
#include "game/net/requests/OpenDeed.h"
#include "game/state/SaveManager.h"
#include "game/state/storage/SavedTopics.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(LoginManager);

namespace {

using Info = UserData::AccountInfoType;

constexpr int DefaultChannel = -1;
constexpr int SignInFailedText = 100143;
// Google needs a moment after signing out before it offers the choice of accounts again.
constexpr float SignOutSeconds = 1;

std::string MakeGuestId() {
  std::uint64_t number = 0;
  for (const unsigned char byte : Random::SecureBytes(sizeof number)) number = number << 8 | byte;
  return std::to_string(number & std::numeric_limits<std::int64_t>::max());
}

// The saved channel, or the server's last one if that is lower.
int ChooseChannel() {
  const Root& root = *Root::Instance();
  const int saved = ServerNumber<int>(Json(root.UserData->GetAccountInfo(Info::Channel)), DefaultChannel);
  const std::vector<ChannelData>& channels = root.RemoteData->ChannelDatas;
  return channels.empty() ? saved : std::min(saved, channels.back().ID);
}

// The accounts are those that the player had before the login.
void KnowAccount(const std::vector<AccountData>& accounts, int channel) {
  UserData& user = *Root::Instance()->UserData;
  const auto isLoggedIn = [id = user.GetAccountInfo(Info::AccountID)](const AccountData& account) {
    return std::to_string(account.AccountID) == id;
  };
  const auto own = std::ranges::find_if(accounts, isLoggedIn);
  if (own == accounts.end()) {
    SavedTopics(user).RememberNew();
  } else if (channel == DefaultChannel) {
    // A device that was switched off while its account left the default channel has not heard of that.
    user.SetAccountInfo(Info::Channel, std::to_string(own->Channel));
  }
}

void ShowRefusal(int code) {
  const Root& root = *Root::Instance();
  ServerDialogs& dialogs = *root.HttpRequest->Dialogs;
  const Action quit = [&dialogs] { dialogs.Quit(); };
  switch (code) {
    case ServerErrorCode::MAINTENANCE:
      return dialogs.ShowMessage(FormatText(root.RemoteData->GetMaintenaceMessage(), root.RemoteData->MaintenaceTime),
                                 quit);
    case ServerErrorCode::OVERLAPPED_LOGIN: return dialogs.ShowMessage(Texts::OnAnotherDevice, quit);
    case ServerErrorCode::BLOCKED_USER: return dialogs.ShowMessage(Texts::AccountBlocked, quit);
    default: return dialogs.ShowMessage(fmt::format("{}({})", Localized(Texts::SomethingWentWrong), code), quit, false);
  }
}

}  // namespace

LoginManager* LoginManager::Instance() {
  return World::Get().Find<LoginManager>(true).Get();
}

void LoginManager::OnCreate() {
  if (Instance() != this) object->Destroy();
}

// --- The game server

void LoginManager::LoginGuest() {
  Root::Instance()->UserData->SetAccountInfo(Info::LoginType, "guest");
  StartLogin(MakeGuestId(), "guest", "");
}

void LoginManager::StartLogin(std::string playerID, std::string loginType, std::string nickname) {
  HttpRequest& http = *Root::Instance()->HttpRequest;
  http.CheckAccount(playerID, [=, this, &http](bool checked, bool, const std::vector<AccountData>& accounts) {
    if (!checked) return;
    // The account has been linked, and the answer was lost: its former id leads nowhere.
    const auto link = accounts.empty() ? OpenDeed::Link.Details() : std::nullopt;
    if (link && ServerText((*link)["former"]) == playerID) {
      const std::string type = ServerText((*link)["login_type"]);
      Root::Instance()->UserData->SetAccountInfo(Info::LoginType, type);
      return StartLogin(ServerText((*link)["player_id"]), type, nickname);
    }
    const int channel = ChooseChannel();
    const std::string chosen = Root::Instance()->UserData->GetAccountInfo(Info::Channel);
    const auto answer = [=, this](bool ok, int code) {
      if (!ok) return ShowRefusal(code);
      KnowAccount(accounts, channel);
      if (chosen != std::to_string(channel)) Root::Instance()->UserData->ChosenChannel = chosen;
      Welcome(loginType, channel);
    };
    http.Login(playerID, loginType, nickname, answer, channel);
  });
}

void LoginManager::Welcome(const std::string& loginType, int channel) {
  const Root& root = *Root::Instance();
  // A new guest's id exists nowhere else, and the first save is minutes away.
  root.SaveManger->SaveAccount();

  AnalyticsManager& analytics = *AnalyticsManager::Instance();
  const std::string account = root.UserData->GetAccountInfo(Info::AccountID);
  analytics.Login(account);
  analytics.UserSet("account_id", account);
  analytics.UserSet("channel", channel);
  if (loginType == "guest" || loginType == "google" || loginType == "apple")
    analytics.TrackEventStr("login_success", loginType + "_login_success");
  analytics.UserSet("logintype", root.UserData->GetAccountInfo(Info::LoginType));
  analytics.UserSet("loginversion", std::string(AppInfo::Version));

  if (OnLoginSuccessAction) Guarded(this, "login", std::function(OnLoginSuccessAction));
  LoginDone = true;
}

// --- Google and Apple

void LoginManager::LinkAccountGoogle() {
  LogoutGoogle();
  CallLaterInRealTime(SignOutSeconds, [this] { StartRoutine(Authenticate(SignIn::Provider::Google)); });
}

void LoginManager::LinkAccountAppleOnAndroid() {
  StartRoutine(Authenticate(SignIn::Provider::Apple));
}

void LoginManager::LogoutGoogle() {
  SignIn::Get().SignOut();
}

Routine LoginManager::Authenticate(SignIn::Provider provider) {
  const Task<SignIn::Identity> identity = SignIn::Get().Start(provider);
  co_await identity;
  if (!identity.HasFailed()) {
    if (const auto action = std::exchange(OnAuthenticateSuccessAction, {})) action(identity.Result().id);
    co_return;
  }
  const Root& root = *Root::Instance();
  if (provider == SignIn::Provider::Apple) Toast(SignInFailedText);
  root.HUD->ActivateLoading(false);
}

}  // namespace kestrune
