/*
 * Shows one sword with its skill and lets the player equip it or take it off. Initialize stores
 * the sword's entry, from which the lock, the condition text and the button are worked out. Equip
 * passes the choice on to the sword panel and then redraws the button from the saved state.
 */
#include "game/growth/sword/DragonSwordEquipPopup.h"

#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Image.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/dragons/EquipButton.h"
#include "game/growth/sword/DragonSwordInfo.h"
#include "game/growth/sword/SwordList.h"
#include "game/state/UserData.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Messages.h"

namespace kestrune {

REGISTER(DragonSwordEquipPopup);

namespace {

constexpr int LevelNeededText = 90805;

}  // namespace

void DragonSwordEquipPopup::Initialize(int dragonSword) {
  // This has to come first, since IsLocked, Condition and UpdateButton read the entry. SwordEntry
  // throws for an unknown number.
  data = &SwordEntry(dragonSword);
  SwordAnim->SetData(data->SkeletonData);
  SwordAnim->Set("animation", true);
  Name->SetText(LocalizedText(data->Namekey));
  Cond->object->SetShown(IsLocked());
  Cond->SetText(Condition());
  Icon->Sprite = SwordIcon(*data);
  SkillTitle->SetText(LocalizedText(data->SkillTitleKey));
  SkillDesc->SetText(LocalizedText(data->DescriptionKey));
  UpdateButton();
  Dot->Hide();
  // Runs after the dot is hidden, so that the action can show it again, as it does for a sword
  // just claimed.
  OpenAction.Run();
}

void DragonSwordEquipPopup::BindButtons() {
  EquipBtn->OnClick.Add(this, &DragonSwordEquipPopup::Equip);
}

int DragonSwordEquipPopup::DragonSword() const {
  return data ? data->DragonSwordIdx : -1;
}

bool DragonSwordEquipPopup::IsLocked() const {
  return !data || !IsSwordUnlocked(*data);
}

std::string DragonSwordEquipPopup::Condition() const {
  return Localized(LevelNeededText, data->UnlockLevel);
}

void DragonSwordEquipPopup::UpdateButton() {
  ShowEquipButton(*EquipBtn, *EquipText, IsLocked(), DragonSword() == Root::Instance()->UserData->DragonSword);
}

void DragonSwordEquipPopup::Equip() {
  Dot->Hide();
  if (IsLocked()) return Toast(Texts::NotOwned);
  // SelectSword toggles, so passing the equipped sword's number takes it off.
  ContentUI::Instance().DragonPopup->DragonSwordInfo->SelectSword(DragonSword());
  UpdateButton();
}

}  // namespace kestrune
