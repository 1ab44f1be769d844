#include "game/shop/FirstBuyPopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(FirstBuyPopup);

void FirstBuyPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void FirstBuyPopup::InitWithCharacter(int) {
  PENDING();
}

void FirstBuyPopup::InitWithDragon(int) {
  PENDING();
}

void FirstBuyPopup::InitWithSlotUpgrade(int) {
  PENDING();
}

void FirstBuyPopup::Close() {
  contentUI->DeactivateFirstBuyPopup();
  OnCloseAction.Run();
}

}  // namespace kestrune
