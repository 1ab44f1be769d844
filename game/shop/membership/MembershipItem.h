#pragma once

#include "game/shop/IAPItem.h"

namespace kestrune {

// The card of one membership; a tap opens its details.
class MembershipItem : public IAPItem {
  CONTENT(MembershipItem);

 public:
  FIELD(Ref<class Label>, ApplyingText);
  FIELD(Ref<class Label>, Valuation);
  FIELD(Ref<Object>, GetRewardDot);
  FIELD(Ref<Object>, Bought);
  FIELD(Ref<class Button>, Button);

  void Initialize(Ref<class MembershipPopup> window, int index);
  bool IsApplying() const;
  void CheckDot();

  void OnCreate() override;

 private:
  Ref<class MembershipPopup> popup;
  const struct IAPData* data = nullptr;
  int membershipIdx = 0;
};

}  // namespace kestrune
