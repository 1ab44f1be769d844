/*
 * Extends the sword window for event swords, which are looked up by their own numbering and then
 * shown by their general sword number. The base class fills the common parts and calls the
 * Condition given here, so a locked sword names a special event instead of a level.
 */
#include "game/growth/sword/SpecialDragonSwordEquipPopup.h"

#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/app/Texts.h"
#include "game/data/DragonSwordData.h"
#include "game/growth/StatTexts.h"

namespace kestrune {

REGISTER(SpecialDragonSwordEquipPopup);

void SpecialDragonSwordEquipPopup::Initialize(int specialDragonSword) {
  const auto* sword = Root::Instance()->DragonSwordData->GetDataBySpecialIdx(specialDragonSword);
  // An unknown event number closes the window before the base class can look up a sword.
  if (!sword) return Close();
  DragonSwordEquipPopup::Initialize(sword->DragonSwordIdx);
  StatName->SetText(LocalizedText(sword->StatKey));
  StatValue->SetText(PercentText(sword->StatValue));
}

std::string SpecialDragonSwordEquipPopup::Condition() const {
  return Localized(Texts::FromSpecialEvent);
}

}  // namespace kestrune
