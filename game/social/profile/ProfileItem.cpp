#include "game/social/profile/ProfileItem.h"

#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/ProfileData.h"
#include "game/social/profile/ProfileSettingPopup.h"
#include "game/state/UserData.h"
#include "game/ui/Widgets.h"

namespace kestrune {

REGISTER(ProfileItem);
REGISTER(ProfileItemView);

void ProfileItem::OnCreate() {
  Btn->OnClick.Add(this, [this] {
    if (!Locked->IsShown()) popup->SelectProfile(Index);
  });
}

void ProfileItem::Initialize(Ref<ProfileSettingPopup> picker, const ProfileData& row) {
  const UserData& user = *Root::Instance()->UserData;
  popup = picker;
  Icon->Sprite = Sprite::Find(row.Icon);
  Locked->SetShown(user.PlayerLevel < row.UnlockLevel);
  SetLevelText(*UnlockLevel, row.UnlockLevel);
  Selected->SetShown(picker->SelctecdItem() == row.ID);
  Equipped->SetShown(user.ProfileIcon == row.ID);
}

void ProfileItemView::UpdateElement(ListViewItem& item) {
  if (const auto* row = Root::Instance()->GameData->GetTableDataByID<ProfileData>(item.Index))
    item.Get<ProfileItem>()->Initialize(object->GetInParents<ProfileSettingPopup>(), *row);
}

}  // namespace kestrune
