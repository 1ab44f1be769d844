#include "game/growth/dragons/DragonItem.h"

#include "engine/base/TextFormat.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/growth/dragons/DragonList.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(DragonItem);

namespace {

constexpr int EventText = 114004;

}  // namespace

void DragonItem::OnCreate() {
  Button->OnClick.Add(this, &DragonItem::OnClick);
}

void DragonItem::Initialize(const TransformationDataContainer& dragon) {
  data = &dragon;
  Icon->Sprite = LockIcon->Sprite = dragon.Image;
  CheckUnlock();
  CheckEquipped();
}

int DragonItem::GetDragonIdx() const {
  return data ? data->DragonIdx : -1;
}

void DragonItem::CheckUnlock() {
  UserData& user = *Root::Instance()->UserData;
  const bool owned = OwnsDragon(*data);
  const bool isNew = owned && data->DragonIdx >= 1 && user.DragonList.at(data->DragonIdx).IsNewDragon;
  UnlockLevel->SetText(data->SpecialDragonIdx >= 0 ? Localized(EventText) : FormatText("Lv.{0}", data->UnlockLevel));
  Locked->SetShown(!owned);
  Unlock->SetShown(owned);
  Dot->SetShown(isNew);
  if (isNew && !user.CanSetNewArenaDragon)
    SaveManager::SetValue(user.CanSetNewArenaDragon, true, UserData::DataType::UserInfo);
}

void DragonItem::CheckEquipped() {
  Equipped->SetShown(GetDragonIdx() == Root::Instance()->UserData->CurrDragonIdx);
}

void DragonItem::OnClick() {
  if (!IsLocked()) {
    SaveManager::SetValue(Root::Instance()->UserData->DragonList.at(data->DragonIdx).IsNewDragon, false,
                          UserData::DataType::Dragon);
    Dot->Hide();
  }
  DragonPopup& window = *ContentUI::Instance().DragonPopup;
  if (data->SpecialDragonIdx >= 0)
    window.ActivateSpecialDragonEquipPopup(data->SpecialDragonIdx);
  else
    window.ActivateDragonEquipPopup(data->DragonIdx);
}

}  // namespace kestrune
