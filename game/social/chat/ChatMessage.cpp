#include "game/social/chat/ChatMessage.h"

#include <utility>

#include "engine/base/Json.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/ProfileData.h"
#include "game/state/UserData.h"

namespace kestrune {

ChatMessage ChatMessage::Make(std::string chat) {
  const UserData& state = *Root::Instance()->UserData;
  const auto* profile = Root::Instance()->GameData->GetTableDataByID<ProfileData>(state.ProfileIcon);
  return {.nick = state.GetAccountInfo(UserData::AccountInfoType::NickName),
          .lv = state.PlayerLevel,
          .face = profile ? std::string(profile->Icon) : "",
          .chat = std::move(chat)};
}

std::string ChatMessage::Wrap(int type) const {
  JsonWriter body;
  body.BeginObject().Member("id", id).Member("nick", nick).Member("lv", lv).Member("face", face);
  body.Member("chat", chat).EndObject();
  return JsonWriter().BeginObject().Member("type", type).Member("msg", body.Text()).EndObject().Text();
}

}  // namespace kestrune
