#include "game/growth/dragons/DragonPopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(DragonPopup);

void DragonPopup::Initialize(int) {
  PENDING();
  BindUIEventListener();
}

void DragonPopup::Close() {
  contentUI->DeactivateDragon();
}

}  // namespace kestrune
