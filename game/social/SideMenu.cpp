/*
 * Fills the side menu with the player's name, promotion and picture, and ties its buttons to what
 * they open. Initialize reads the values from Root at the time of the call, and UpdateProfileIcon
 * can refresh the picture alone. The buttons lead to windows of contentUI, to the HUD, or to an
 * outside address or the community page.
 */
#include "game/social/SideMenu.h"

#include <algorithm>

#include "engine/device/Community.h"
#include "engine/device/Device.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/device/Language.h"
#include "game/data/GameData.h"
#include "game/data/records/PromotionData.h"
#include "game/hud/HUD.h"
#include "game/net/UserInfo.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/RankWidgets.h"

namespace kestrune {

REGISTER(SideMenu);

void SideMenu::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  const Root& root = *Root::Instance();
  Nickname->SetText(root.UserInfo->Nickname);
  const auto promotions = root.GameData->TableDataDic<PromotionData>();
  // A Promotion beyond the table is held to the last index: with 10 records and a value of 12, key
  // 9 is looked up. If nothing is found, the name and the icon stay as they were.
  if (const auto* promotion = promotions.Find(std::min(root.UserData->Promotion, promotions.size() - 1))) {
    PromotionName->SetText(LocalizedText(promotion->NameKey));
    PromotionIcon->Sprite = Sprite::Find(promotion->IconSprite);
  }
  UpdateProfileIcon();
  // Just one of these two buttons is shown: the lounge for Korean, the invitation for every other
  // language.
  LoungeBtn->object->SetShown(root.DeviceLanguage == Language::Korean);
  InviteBtn->object->SetShown(root.DeviceLanguage != Language::Korean);
  BindUIEventListener();
}

void SideMenu::UpdateProfileIcon() {
  ProfileIcon->Sprite = ProfilePicture(Root::Instance()->UserData->ProfileIcon);
}

void SideMenu::BindButtons() {
  // contentUI is read at the click, so these listeners use the one from the latest Initialize.
  ProfileButton->OnClick.Add(this, [this] { contentUI->ActivateProfilePopup(); });
  SettingButton->OnClick.Add(this, [this] { contentUI->ActivateOptionSetting(); });
  UpdateNoteButton->OnClick.Add(this, [this] { contentUI->ActivateUpdateNote(); });
  worldChatBtn->OnClick.Add(this, [this] { contentUI->ActivateChatPopup(); });
  channelBtn->OnClick.Add(this, [this] { contentUI->ActivateChannelPopup(); });
  MailButton->OnClick.Add(this, [] { Root::Instance()->HUD->ActivateMailPopup(); });
  SaveModeBtn->OnClick.Add(this, [] { Root::Instance()->HUD->ActivatePowerSaveMode(); });
  InviteBtn->OnClick.Add(this, [this] { Device::OpenAddress(InviteURL); });
  LoungeBtn->OnClick.Add(this, [] { Community::Get().OpenHome(); });
}

void SideMenu::Close() {
  contentUI->DeactivateSideMenu();
}

}  // namespace kestrune
