#include "game/shop/MembershipLevelUpPopup.h"

namespace kestrune {

REGISTER(MembershipLevelUpPopup);

}  // namespace kestrune
