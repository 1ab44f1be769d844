#include "game/social/account/ProfileLoadPopup.h"

#include <algorithm>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/net/HttpRequest.h"
#include "game/social/account/Leaving.h"
#include "game/social/chat/PlayerText.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(ProfileLoadPopup);

void ProfileLoadPopup::Initialize(Ref<ContentUI> content, std::string id, const std::vector<AccountData>& accounts,
                                  int loginType) {
  constexpr int MostShown = 8;
  contentUI = content;
  playerID = std::move(id);
  channel = accounts.empty() ? -1 : accounts.back().Channel;
  type = LoginType(loginType);
  PlayerID->SetText(PlayerText(playerID, std::min(int(playerID.size()) / 2, MostShown)) + "****");
  const std::string login = Root::Instance()->UserData->GetAccountInfo(UserData::AccountInfoType::LoginType);
  GuestWarning->SetShown(login == "guest" || login == "Guest");
  BindUIEventListener();
}

void ProfileLoadPopup::Load() {
  LeaveAccount([id = playerID, type = type, channel = channel](UserData& state) {
    using Info = UserData::AccountInfoType;
    state.SetAccountInfo(Info::PlayerID, id);
    if (type == LoginType::Apple) state.SetAccountInfo(Info::LoginType, "apple");
    if (type == LoginType::Google) state.SetAccountInfo(Info::LoginType, "google");
    state.SetAccountInfo(Info::Channel, std::to_string(channel));
  });
}

void ProfileLoadPopup::BindButtons() {
  LoadBtn->OnClick.Add(this, &ProfileLoadPopup::Load);
}

void ProfileLoadPopup::Close() {
  contentUI->DeactivateProfileLoad();
}

}  // namespace kestrune
