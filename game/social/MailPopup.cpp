/*
 * Closes the mailbox through the HUD, not by itself, when the back button is pressed.
 */
#include "game/social/MailPopup.h"

#include "game/app/Pending.h"
#include "game/app/Root.h"
#include "game/hud/HUD.h"

namespace kestrune {

REGISTER(MailPopup);

void MailPopup::Initialize() {
  PENDING();
}

void MailPopup::OnBackButtonPressed() {
  Root::Instance()->HUD->DeactivateMailPopup();
}

}  // namespace kestrune
