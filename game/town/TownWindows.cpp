#include "game/town/DishSelectPopup.h"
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
  TownPopup->object->Show();
  TownPopup->contentUI = this;
  TownPopup->BindUIEventListener();
}
void ContentUI::DeactivateTown() {
  Close(TownPopup, Container::Hide);
}

}  // namespace kestrune
