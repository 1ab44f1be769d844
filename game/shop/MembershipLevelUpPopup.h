#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Presents a new membership level.
class MembershipLevelUpPopup : public Component {
  CONTENT(MembershipLevelUpPopup);
};

}  // namespace kestrune
