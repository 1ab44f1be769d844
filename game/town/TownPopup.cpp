#include "game/town/TownPopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(TownPopup);

void TownPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void TownPopup::Close() {
  contentUI->DeactivateTown();
}

}  // namespace kestrune
