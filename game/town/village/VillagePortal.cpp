/*
 * Leaves the map when something enters the portal's trigger, unless MoveStageFromVillage is
 * already set; a stage that is loading is not loaded a second time.
 */
#include "game/town/village/VillagePortal.h"

#include "game/app/Root.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/hud/HUD.h"

namespace kestrune {

REGISTER(VillagePortal);

void VillagePortal::OnTriggerEnter(Collider&) {
  Root& root = *Root::Instance();
  if (root.MoveStageFromVillage) return;
  root.JoyStick->Init(-150);
  root.HUD->VillageExitBtn->Hide();
  if (!root.IsLoadingStage) root.LoadStage(false, false);
}

}  // namespace kestrune
