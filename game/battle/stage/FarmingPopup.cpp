#include "game/battle/stage/FarmingPopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(FarmingPopup);

void FarmingPopup::Initialize() {
  PENDING();
  BindUIEventListener();
}

void FarmingPopup::Close() {
  contentUI->DeactivateFarmingPopup();
}

}  // namespace kestrune
