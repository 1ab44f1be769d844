/*
 * Leads into the screens of the town's buildings. Open shows the town's window and returns the
 * content inside it, on which the caller then activates one building.
 */
#include "game/town/TownContent.h"

#include "game/town/TownPopup.h"
#include "game/town/farm/FarmContent.h"
#include "game/town/fishing/FishingContent.h"
#include "game/town/lab/LabContent.h"
#include "game/town/restaurant/CookContent.h"
#include "game/town/temple/TempleContent.h"
#include "game/town/trips/DragonTripContent.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(TownContent);

namespace {

// The screen is opened before it is filled, so Initialize works on a screen that is already open.
void Activate(TownScreen& screen) {
  screen.Open();
  screen.Initialize();
}

}  // namespace

TownContent& TownContent::Open() {
  ContentUI& windows = ContentUI::Instance();
  windows.ActivateTown();
  return *windows.TownPopup->TownContent;
}

void TownContent::ActivateFarm() {
  Activate(*Farm);
}
void TownContent::ActivateLab() {
  Activate(*Lab);
}
void TownContent::ActivateTemple() {
  Activate(*Temple);
}
void TownContent::ActivateDragonTrip() {
  Activate(*DragonTrip);
}
void TownContent::ActivateFishing() {
  Activate(*Fishing);
}
void TownContent::ActivateCook() {
  Activate(*Cook);
}

// Hides the objects directly instead of calling each screen's Close, which leads to
// ContentUI::DeactivateTown and from there back here.
void TownContent::CloseAllContent() {
  for (Object* screen : {Farm->object, Lab->object, Temple->object, DragonTrip->object, Fishing->object, Cook->object})
    screen->Hide();
}

}  // namespace kestrune
