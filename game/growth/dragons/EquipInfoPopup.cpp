#include "game/growth/dragons/EquipInfoPopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(EquipInfoPopup);

void EquipInfoPopup::Initialize(int) {
  PENDING();
  BindUIEventListener();
}

void EquipInfoPopup::Close() {
  contentUI->DeactivateEquipInfo();
}

}  // namespace kestrune
