#include "game/growth/equipment/EquipmentFrame.h"

#include "engine/ui/Button.h"
#include "game/app/Pending.h"

namespace kestrune {

REGISTER(EquipmentFrame);

void EquipmentFrame::Initialize(Ref<HeroPopup>) {
  PENDING();
}

void EquipmentFrame::HidePopups() {
  PENDING();
}

}  // namespace kestrune
