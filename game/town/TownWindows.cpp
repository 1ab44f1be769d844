/*
 * Shows and hides the dish choice and the town's window for ContentUI.
 */
#include "game/town/DishSelectPopup.h"
#include "game/town/TownContent.h"
#include "game/town/TownPopup.h"
#include "game/ui/ContentUI.h"
#include "game/ui/ContentUIOpening.h"

namespace kestrune {

void ContentUI::ActivateDishSelect() {
  Open(DishSelectPopup);
}
void ContentUI::DeactivateDishSelect() {
  Close(DishSelectPopup, Container::Hide);
}

void ContentUI::ActivateTown() {
  object->Show();
  TownPopup->object->Show();
}
void ContentUI::DeactivateTown() {
  if (TownPopup) {
    // Hides the building screens too, so that the next ActivateTown doesn't bring back the one
    // shown last.
    TownPopup->TownContent->CloseAllContent();
    TownPopup->object->Hide();
  }
  HideWhenEmpty::Ask(*object);
}

}  // namespace kestrune
