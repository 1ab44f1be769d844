#include "game/growth/equipment/EquipmentInfoPopup.h"
#include "game/growth/equipment/selling/EquipmentBoxRewardWindow.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/ui/ContentUI.h"
#include "game/ui/ContentUIOpening.h"

namespace kestrune {

void ContentUI::ActivateEquipmentInfoPopup(Held<Equipment> selected) {
  Open(EquipmentInfoPopup, [&](auto& window) { window.Initialize(this, selected); });
}
void ContentUI::DeactivateEquipmentInfoPopup() {
  Close(EquipmentInfoPopup, IsOpen(HeroPopup) ? Container::Keep : Container::Hide);
}

void ContentUI::ActivateEquipmentBoxReward(double equipmentGold, double salesGold) {
  OpenOnFirstUse(EquipmentBoxRewardWindow, [=](auto& window) { window.Initialize(equipmentGold, salesGold); },
                 {.path = "Popup/EquipmentRewardWindow"});
}
void ContentUI::DeactivateEquipmentBoxReward() {
  // Only hides the window: it takes itself off the popup stack when it closes, and is kept for the next time.
  if (EquipmentBoxRewardWindow) EquipmentBoxRewardWindow->object->Hide();
  HideWhenEmpty::Ask(*object);
}

}  // namespace kestrune
