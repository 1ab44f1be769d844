#include "game/shop/NotiRewardPopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(NotiRewardPopup);

void NotiRewardPopup::Initialize(int) {
  PENDING();
  BindUIEventListener();
}

void NotiRewardPopup::Close() {
  contentUI->DeactivateNotiRewardPopup();
}

}  // namespace kestrune
