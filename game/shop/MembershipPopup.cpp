#include "game/shop/MembershipPopup.h"

#include "game/app/Pending.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(MembershipPopup);

void MembershipPopup::Initialize(Ref<ContentUI> content) {
  contentUI = content;
  PENDING();
  BindUIEventListener();
}

void MembershipPopup::CheckMembershipStatus() {
  PENDING();
}

void MembershipPopup::CheckMemberShipRewardDot() {
  PENDING();
}

void MembershipPopup::Close() {
  contentUI->DeactivateMemberShip();
}

}  // namespace kestrune
