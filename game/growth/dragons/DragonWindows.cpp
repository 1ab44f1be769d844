/*
 * Opens and closes the dragon window and the equipment overview for ContentUI, starting each on
 * the page asked for.
 */
#include "game/growth/dragons/DragonPopup.h"
#include "game/growth/dragons/EquipInfoPopup.h"
#include "game/ui/ContentUI.h"
#include "game/ui/ContentUIOpening.h"

namespace kestrune {

void ContentUI::ActivateDragon(int idx) {
  Open(DragonPopup, [&](auto& window) { window.Initialize(idx); });
}
void ContentUI::DeactivateDragon() {
  Close(DragonPopup, Container::Hide);
}

void ContentUI::ActivateEquipInfo(int idx) {
  Open(EquipInfoPopup, [&](auto& window) { window.Initialize(idx); });
}
void ContentUI::DeactivateEquipInfo() {
  // The container is kept here, whereas closing the dragon window hides it.
  Close(EquipInfoPopup, Container::Keep);
}

}  // namespace kestrune
