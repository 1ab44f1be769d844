#include "game/shop/MembershipLevelUpPopup.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(MembershipLevelUpPopup);

void MembershipLevelUpPopup::Initialize(int) {
  PENDING();
}

}  // namespace kestrune
