#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/net/HttpRequest.h"
#include "game/rules/PlayerFacts.h"
#include "game/social/SideMenu.h"
#include "game/social/UpdateNotePopup.h"
#include "game/social/account/LinkAccountPopup.h"
#include "game/social/account/ProfileLoadPopup.h"
#include "game/social/channels/ChannelSelectPopup.h"
#include "game/social/chat/ChatPopup.h"
#include "game/social/options/OptionSettingPopup.h"
#include "game/social/profile/ProfilePopup.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/ContentUIOpening.h"
#include "game/ui/Messages.h"

namespace kestrune {

constexpr int LinkAccountFirstText = 98009;
// Stage x 10 + section.
constexpr int ChatOpensAt = 10;

void ContentUI::ActivateSideMenu() {
  Open(SideMenu);
}
void ContentUI::DeactivateSideMenu() {
  Close(SideMenu, Container::Hide);
}

void ContentUI::ActivateProfilePopup() {
  OpenOnFirstUse(ProfilePopup, {.replacesMenu = true});
}
void ContentUI::DeactivateProfilePopup() {
  Discard(ProfilePopup, Container::Hide);
}

void ContentUI::ActivateOptionSetting() {
  OpenOnFirstUse(OptionSettingPopup, {.replacesMenu = true});
}
void ContentUI::DeactivateOptionSetting() {
  Discard(OptionSettingPopup, Container::Hide);
}

void ContentUI::ActivateUpdateNote() {
  OpenOnFirstUse(UpdateNotePopup, {.replacesMenu = true});
}
void ContentUI::DeactivateUpdateNote() {
  Discard(UpdateNotePopup, Container::Hide);
}

void ContentUI::ActivateChatPopup() {
  const UserData& user = *Root::Instance()->UserData;
  if (PlayerFacts::StageProgress(user) < ChatOpensAt) return Toast(Localized(Texts::OpensAtStage, ChatOpensAt + 1));
  Open(ChatPopup);
  CloseSideMenu();
}
void ContentUI::DeactivateChatPopup() {
  Close(ChatPopup, Container::Hide);
}

void ContentUI::ActivateChannelPopup() {
  const Root& root = *Root::Instance();
  const UserData& user = *root.UserData;
  if (user.GetAccountInfo(UserData::AccountInfoType::LoginType) == "guest") return Toast(LinkAccountFirstText);
  root.HttpRequest->CheckAccount(user.GetAccountInfo(UserData::AccountInfoType::PlayerID),
                                 [this](bool success, bool, const std::vector<AccountData>& accounts) {
                                   if (success) OpenChannels(accounts);
                                 });
}
void ContentUI::DeactivateChannelPopup() {
  Close(ChannelSelectPopup, Container::Hide);
}

void ContentUI::ActivateLinkAccount() {
  OpenOnFirstUse(LinkAccountPopup);
}
void ContentUI::DeactivateLinkAccount() {
  Discard(LinkAccountPopup, Container::Hide);
}

void ContentUI::ActivateProfileLoad(std::string playerID, const std::vector<AccountData>& accounts, int type) {
  Open(ProfileLoadPopup, [&](auto& window) { window.Initialize(this, playerID, accounts, type); });
}
void ContentUI::DeactivateProfileLoad() {
  Close(ProfileLoadPopup, Container::Keep);
  // The window that led here may have been closed during the sign-in.
  HideIfEmpty();
}

void ContentUI::OpenChannels(const std::vector<AccountData>& accounts) {
  if (accounts.empty()) {
    Open(ChannelSelectPopup);
    return CloseSideMenu();
  }
  std::vector<int> ids;
  for (const AccountData& account : accounts) ids.push_back(account.AccountID);
  Root::Instance()->HttpRequest->GetOtherPlayerData(std::move(ids), [this, accounts](const Json& players) {
    // No veil covers this wait: the player may have closed the menu.
    if (!object->IsShown()) return;
    Open(ChannelSelectPopup, [&](auto& window) { window.Initialize(this, accounts, players); });
    CloseSideMenu();
  });
}

void ContentUI::CloseSideMenu() {
  Close(SideMenu, Container::Keep);
}

}  // namespace kestrune
