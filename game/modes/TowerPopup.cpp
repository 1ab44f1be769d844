#include "game/modes/TowerPopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(TowerPopup);

void TowerPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void TowerPopup::Close() {
  contentUI->DeactivateTowerPopup();
}

}  // namespace kestrune
