#include "game/growth/equipment/EquipmentInfoPopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(EquipmentInfoPopup);

void EquipmentInfoPopup::Initialize(Ref<ContentUI> content, Held<Equipment>) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void EquipmentInfoPopup::Close() {
  contentUI->DeactivateEquipmentInfoPopup();
}

}  // namespace kestrune
