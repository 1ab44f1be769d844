#include <fmt/format.h>

#include <algorithm>

#include "engine/base/Log.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/app/device/AppInfo.h"
#include "game/hud/HUD.h"
#include "game/net/HttpRequest.h"
#include "game/net/RequestId.h"
#include "game/net/ServerValue.h"
#include "game/net/UserInfo.h"
#include "game/net/requests/GuildInfo.h"
#include "game/net/requests/MailInfo.h"
#include "game/rules/TimeManager.h"
#include "game/state/StoredTime.h"
#include "game/state/UserData.h"

namespace kestrune {
namespace {

// What the server may want to say about an account. Without a notice it sends `Nothing`, 0 or no "type" at all; the
// last two are read as `None`. Both warnings let the player go on.
enum LoginNotice { None = 0, Blocked = 10, Warning = 11, RefundWarning = 12, Nothing = 99 };

constexpr float ShortestPingDelay = 5;

bool HasTime(const Json& data) {
  return ToSeconds(ServerText(data["time"])) > 0;
}

int NoticeOf(const Json& holder) {
  return ServerNumber<int>(holder["type"], None);
}

bool IsRefused(const Json& data) {
  const int general = NoticeOf(data);
  return (general != None && general != Warning && general != RefundWarning && general != Nothing) ||
         NoticeOf(data["user"]) == Blocked;
}

// A reply without assets is incomplete: those of a new player would be saved over the real ones.
bool IsCompleteLogin(const Json& data) {
  const Json& user = data["user"];
  return IsRefused(data) || (HasToken(data) && HasTime(data) && ServerJson(user["assets"]).IsList() &&
                             ServerNumber<int>(user["account_id"]) && !ServerText(user["player_id"]).empty());
}

}  // namespace

void HttpRequest::Login(std::string playerID, std::string loginType, std::string nickname,
                        std::function<void(bool ok, int code)> callback, int channel) {
  if (!Root::Instance()->serverData) return Log::Info("Not Server Data");
  Forget();
  Root::Instance()->HUD->DeactivateGuildProfile();
  JsonWriter body;
  body.BeginObject().Member("app_id", AppInfo::Identifier).Member("login_token", login_token);
  body.Member("did", DeviceNumber()).Member("player_id", playerID).Member("login_type", loginType);
  body.Member("nickname", nickname).Member("platform", "Pellum").Member("channel", channel).EndObject();
  Send({
      .path = "/auth/login",
      .atStart = true,
      .body = body.Text(),
      .authorization = false,
      .showLoading = true,
      .IsComplete = IsCompleteLogin,
      .OnData =
          [this, channel, callback](const Json& data) {
            if (ShowLoginNotices(data)) return;
            ApplyLogin(data, channel);
            Answer(callback, true, 0);
          },
      .OnRefusal = [callback](int result, const Json&) { Answer(callback, false, result); },
  });
}

// True when the login must not go on.
bool HttpRequest::ShowLoginNotices(const Json& data) {
  if (IsRefused(data)) {
    Dialogs->ShowMessage(Texts::AccountBlocked, [this] { Dialogs->Quit(); });
    return true;
  }
  for (const int notice : {NoticeOf(data), NoticeOf(data["user"])})
    if (notice == Warning || notice == RefundWarning) Dialogs->ShowMessage(notice == Warning ? 130000 : 130001, {});
  return false;
}

void HttpRequest::ApplyLogin(const Json& data, int channel) {
  using enum UserData::AccountInfoType;
  Root& root = *Root::Instance();
  const Json& user = data["user"];
  root.GuildInfo->MyGuildData->id = ServerNumber<int>(user["guild_id"], 0);
  root.UserData->LoadUserItemDataFromServer(user["assets"]);
  root.Mail->GetMailList(user["mails"]);
  root.UserData->SetAccountInfo(AccountID, ServerText(user["account_id"]));
  root.UserData->SetAccountInfo(PlayerID, ServerText(user["player_id"]));
  root.UserData->SetAccountInfo(NickName, ServerText(user["nickname"]));
  root.UserData->SetAccountInfo(Channel, std::to_string(channel));
  StoreToken(data);
  root.UserInfo->Nickname = ServerText(user["nickname"]);
  root.UserInfo->LoginDone = true;
  root.TimeManager->NowTime = ServerNumber<std::int64_t>(data["time"], 0);
}

bool HasToken(const Json& data) {
  const Json& record = data["accessToken"];
  return !record["accessToken"].AsText().empty() && ServerNumber<std::int64_t>(record["accessTokenExpiredAt"]);
}

void HttpRequest::StoreToken(const Json& data) {
  const Json& record = data["accessToken"];
  accessToken = record["accessToken"].AsText();
  Root::Instance()->UserInfo->AccessToken = accessToken;
  Root::Instance()->TimeManager->AccessTokenExpireTime = ServerNumber<std::int64_t>(record["accessTokenExpiredAt"], 0);
}

void HttpRequest::RefreshToken(std::function<void(bool ok)> callback) {
  Send({
      .path = "/auth/refresh_token",
      // A pause may come between the login and the loading of the state.
      .atStart = true,
      .contentType = false,
      .renewsToken = true,
      .unasked = true,
      .IsComplete = HasToken,
      .OnData =
          [this, callback](const Json& data) {
            StoreToken(data);
            Answer(callback, true);
          },
  });
}

void HttpRequest::PingCheck(std::function<void(bool ok, std::int64_t time)> callback) {
  Send({
      .path = "/user/ping",
      .contentType = false,
      // Not at start-up, when the boot waits for the ping.
      .unasked = !Dialogs->IsStartingUp(),
      .asksAnew = true,
      .IsComplete = HasTime,
      .OnData =
          [callback](const Json& data) {
            Root::Instance()->TimeManager->PingDelay =
                std::max(ShortestPingDelay, ServerNumber<float>(data["next_ping_ms"], 30000) / 1000);
            Answer(callback, true, ServerNumber<std::int64_t>(data["time"], 0));
          },
  });
}

}  // namespace kestrune
