#include "game/growth/hero/UpgradeAllPopup.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(UpgradeAllPopup);

void UpgradeAllPopup::Initialize(const std::vector<UpgradeData>&) {
  PENDING();
  BindUIEventListener();
}

void UpgradeAllPopup::Close() {
  Dismiss();
  CloseAction.Run();
  CombatPowerAlertAction.Run();
}

}  // namespace kestrune
