/*
 * Closes the choice of services through the HUD when the back button is pressed.
 */
#include "game/social/PlatformSelectWindow.h"

#include "game/app/Pending.h"
#include "game/app/Root.h"
#include "game/hud/HUD.h"

namespace kestrune {

REGISTER(PlatformSelectWindow);

void PlatformSelectWindow::OnBackButtonPressed() {
  Root::Instance()->HUD->DeactivatePlatformSelect();
}

void PlatformSelectWindow::Initialize() {
  PENDING();
}

}  // namespace kestrune
