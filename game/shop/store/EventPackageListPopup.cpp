#include "game/shop/store/EventPackageListPopup.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(EventPackageListPopup);

void EventPackageListPopup::Initialize(int) {
  PENDING();
  BindUIEventListener();
}

}  // namespace kestrune
