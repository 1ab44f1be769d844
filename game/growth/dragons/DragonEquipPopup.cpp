#include "game/growth/dragons/DragonEquipPopup.h"

#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/growth/dragons/DragonInfo.h"
#include "game/growth/dragons/DragonList.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/dragons/EquipButton.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(DragonEquipPopup);

namespace {

constexpr int InUseAlreadyText = 98003;

}  // namespace

void DragonEquipPopup::Initialize(int dragonIdx) {
  data = &DragonEntry(dragonIdx);
  Dot->SetShown(NewDragons.erase(dragonIdx) > 0);
  DragonAnim->SetData(data->SkeletonData);
  DragonAnim->Set("idle", true);
  DragonName->SetText(LocalizedText(data->NameKey));
  DragonCond->object->SetShown(IsLocked());
  DragonCond->SetText(Condition());
  Icon->Sprite = data->Image;
  SkillTitle->SetText(LocalizedText(data->SkillTitleKey));
  SkillDesc->SetText(LocalizedText(data->SkillDescrKey));
  UpdateButton();
}

void DragonEquipPopup::BindButtons() {
  EquipBtn->OnClick.Add(this, &DragonEquipPopup::Equip);
}

int DragonEquipPopup::DragonIdx() const {
  return data ? data->DragonIdx : -1;
}

bool DragonEquipPopup::IsLocked() const {
  return !data || !OwnsDragon(*data);
}

std::string DragonEquipPopup::Condition() const {
  return Localized(Texts::ShortLevelLabel, data->UnlockLevel);
}

void DragonEquipPopup::UpdateButton() {
  const bool inUse = DragonIdx() == Root::Instance()->UserData->CurrDragonIdx;
  ShowEquipButton(*EquipBtn, *EquipText, IsLocked(), inUse);
  if (IsLocked() || inUse) Dot->Hide();
}

void DragonEquipPopup::Equip() {
  Dot->Hide();
  if (IsLocked()) return Toast(Texts::NotOwned);
  if (DragonIdx() == Root::Instance()->UserData->CurrDragonIdx) return Toast(InUseAlreadyText);
  contentUI->DragonPopup->DragonInfo->SelectDragon(DragonIdx());
  UpdateButton();
}

}  // namespace kestrune
