#include "game/growth/equipment/EquipmentBoxRewardWindow.h"

#include "game/app/Pending.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(EquipmentBoxRewardWindow);

void EquipmentBoxRewardWindow::Initialize(double, double) {
  PENDING();
  BindUIEventListener();
}

void EquipmentBoxRewardWindow::Close() {
  if (!IsOpen(contentUI->HeroPopup)) contentUI->DeactivateEquipmentBoxReward();
  Dismiss();
  CloseAction.Run();
}

}  // namespace kestrune
