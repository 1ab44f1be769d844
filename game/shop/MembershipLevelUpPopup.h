#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Presents a new membership level.
class MembershipLevelUpPopup : public Component {
  CONTENT(MembershipLevelUpPopup);

 public:
  void Initialize(int membershipLevel);
  void Close() { object->Hide(); }
  METHOD(Close);
};

}  // namespace kestrune
