#include "game/app/Root.h"
#include "game/net/HttpRequest.h"
#include "game/net/ServerValue.h"
#include "game/net/UserInfo.h"
#include "game/net/requests/GuildInfo.h"
#include "game/net/requests/OpenSave.h"
#include "game/state/UserData.h"
#include "game/state/storage/SavedTopics.h"

namespace kestrune {

void HttpRequest::CheckAccount(
    std::string playerID, std::function<void(bool ok, bool hasAccount, std::vector<AccountData> accounts)> callback) {
  Send({
      .path = "/auth/check/player_id",
      .atStart = true,
      .body = JsonWriter().BeginObject().Member("player_id", playerID).EndObject().Text(),
      .authorization = false,
      .showLoading = true,
      .IsComplete = Has("info"),
      .OnData =
          [callback](const Json& data) {
            std::vector<AccountData> accounts;
            for (const Json& account : data["info"].Items())
              accounts.push_back(
                  {ServerNumber<int>(account["account_id"], 0), ServerNumber<int>(account["channel"], -1)});
            Answer(callback, true, !accounts.empty(), accounts);
          },
  });
}

void HttpRequest::LinkAccount(std::string changeID, std::string loginType,
                              std::function<void(bool ok, int code)> callback) {
  JsonWriter body;
  body.BeginObject().Member("player_id", changeID).Member("login_type", loginType).EndObject();
  Send({
      .path = "/auth/link_account",
      .atStart = true,
      .body = body.Text(),
      .IsComplete = HasToken,
      .OnData =
          [this, changeID, callback](const Json& data) {
            Root::Instance()->UserData->SetAccountInfo(UserData::AccountInfoType::PlayerID, changeID);
            StoreToken(data);
            Answer(callback, true, 0);
          },
  });
}

void HttpRequest::DeleteAccount(std::function<void(bool ok, int code)> callback) {
  Send({
      .path = "/auth/delete_account",
      .atStart = true,
      .showLoading = true,
      .OnDone =
          [this, callback] {
            SavedTopics(*Root::Instance()->UserData).Forget();
            // What has not got through yet would be refused as from another device, and a save would be kept anew.
            Forget();
            OpenSave::Forget(*Root::Instance()->UserData);
            Answer(callback, true, 0);
          },
  });
}

void HttpRequest::ChangeChannel(std::function<void(bool ok, int channel)> callback, int channel) {
  Send({
      .path = "/auth/change/channel",
      .body = JsonWriter().BeginObject().Member("channel", channel).EndObject().Text(),
      .endsLoading = true,
      .IsComplete = HasToken,
      .OnData =
          [this, channel, callback](const Json& data) {
            StoreToken(data);
            Answer(callback, true, channel);
          },
  });
}

void HttpRequest::ChangeNickname(std::string nickname, std::function<void(bool ok, std::string message)> callback,
                                 std::function<void()> unreachable) {
  Send({
      .path = "/user/change_nickname",
      .body = JsonWriter().BeginObject().Member("nickname", nickname).EndObject().Text(),
      .IsComplete = HasToken,
      .OnData =
          [this, nickname, callback](const Json& data) {
            StoreToken(data);
            // Raid ranks know a member by his name.
            for (GuildMemberData& member : Root::Instance()->GuildInfo->MyGuildData->MemberDatas)
              if (member.Nickname == Root::Instance()->UserInfo->Nickname) member.Nickname = nickname;
            Root::Instance()->UserInfo->Nickname = nickname;
            Root::Instance()->UserData->SetAccountInfo(UserData::AccountInfoType::NickName, nickname);
            Answer(callback, true, "");
          },
      .OnRefusal = [callback](int, const Json& reply) { Answer(callback, false, ServerText(reply["message"])); },
      .OnUnreachable = unreachable,
  });
}

}  // namespace kestrune
