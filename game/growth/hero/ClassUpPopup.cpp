#include "game/growth/hero/ClassUpPopup.h"

#include "engine/ui/Button.h"
#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(ClassUpPopup);

void ClassUpPopup::Initialize() {
  PENDING();
  BindUIEventListener();
}

void ClassUpPopup::Close() {
  contentUI->DeactivateClassUp();
}

}  // namespace kestrune
