/*
 * Closes the pass window through the content UI that TrackWindow::Initialize stores.
 */
#include "game/shop/tracks/PassContentPopup.h"

#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(PassContentPopup);

void PassContentPopup::Close() {
  contentUI->DeactivatePassContent();
}

}  // namespace kestrune
