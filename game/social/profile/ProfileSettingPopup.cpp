#include "game/social/profile/ProfileSettingPopup.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/ProfileData.h"
#include "game/hud/HUD.h"
#include "game/social/SideMenu.h"
#include "game/social/profile/ProfileItem.h"
#include "game/social/profile/ProfilePopup.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"
#include "game/ui/RankWidgets.h"

namespace kestrune {

REGISTER(ProfileSettingPopup);

constexpr int IconChangedText = 95000, ChooseIconFirstText = 95001;

void ProfileSettingPopup::Initialize(Ref<ProfilePopup> owner) {
  popup = owner;
  Open();
  InitItemView();
}

void ProfileSettingPopup::InitItemView() {
  const Root& root = *Root::Instance();
  selecteditem.reset();
  CurrProfile->Sprite = ProfilePicture(root.UserData->ProfileIcon);
  itemView->SetElementCount(root.GameData->TableDataDic<ProfileData>().size());
  itemView->ScrollToFirst();
  itemView->UpdateElements();
}

void ProfileSettingPopup::SelectProfile(int id) {
  selecteditem = id;
  itemView->UpdateElements();
}

void ProfileSettingPopup::Apply() {
  if (!selecteditem) return Toast(ChooseIconFirstText);
  const Root& root = *Root::Instance();
  SaveManager::SetValue(root.UserData->ProfileIcon, *selecteditem, UserData::DataType::Property);
  Toast(IconChangedText);
  popup->UpdateProfileIcon();
  contentUI->SideMenu->UpdateProfileIcon();
  root.HUD->UpdateProfileIcon();
  InitItemView();
}

void ProfileSettingPopup::BindButtons() {
  ApplyBtn->OnClick.Add(this, &ProfileSettingPopup::Apply);
}

}  // namespace kestrune
