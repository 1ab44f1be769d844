#include "game/arena/PVPUI.h"
#include "game/arena/StageRankPopup.h"
#include "game/arena/UserInfoPopup.h"
#include "game/ui/ContentUI.h"
#include "game/ui/ContentUIOpening.h"

namespace kestrune {

void ContentUI::ActivatePVP() {
  Open(PVPUI);
}
void ContentUI::DeactivatePVP() {
  Close(PVPUI, Container::Hide);
}

void ContentUI::ActivateStageRankPopup() {
  OpenOnFirstUse(StageRankPopup);
}
void ContentUI::DeactivateStageRankPopup() {
  Discard(StageRankPopup, Container::Hide);
}

void ContentUI::ActivateUserInfoPopup(std::string accountID, int type) {
  OpenOnFirstUse(UserInfoPopup, [=, this](auto& window) { window.Initialize(this, accountID, type); });
}
void ContentUI::DeactivateUserInfoPopup() {
  Discard(UserInfoPopup, Container::Keep);
}

}  // namespace kestrune
