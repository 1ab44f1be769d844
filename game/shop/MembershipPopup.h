#pragma once

#include "game/ui/ContentWindow.h"

namespace kestrune {

// The memberships and their daily rewards.
class MembershipPopup : public ContentWindow {
  CONTENT(MembershipPopup);

 public:
  void Initialize(Ref<ContentUI> content);
  void CheckMembershipStatus();
  void CheckMemberShipRewardDot();

 private:
  void Close() override;
};

}  // namespace kestrune
