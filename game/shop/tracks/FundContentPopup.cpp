/*
 * Closes the fund window through the content UI that TrackWindow::Initialize stores.
 */
#include "game/shop/tracks/FundContentPopup.h"

#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(FundContentPopup);

void FundContentPopup::Close() {
  contentUI->DeactivateFundContent();
}

}  // namespace kestrune
