#include "game/ui/AcceleratePopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(AcceleratePopup);

void AcceleratePopup::Initialize(std::function<void(int)>, AccerateTimeType) {
  PENDING();
  BindUIEventListener();
}

void AcceleratePopup::UpdateCount() {
  PENDING();
}

void AcceleratePopup::Close() {
  contentUI->DeactivateAcceleratePopup();
}

}  // namespace kestrune
