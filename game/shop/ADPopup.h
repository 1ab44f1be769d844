#pragma once

#include <vector>

#include "game/ui/ContentWindow.h"

namespace kestrune {

// Comes before every rewarded advertisement, and offers the ad-free pass instead.
class ADPopup : public ContentWindow {
  CONTENT(ADPopup);

 public:
  FIELD(Ref<class Button>, AdBtn);
  FIELD(Ref<class Button>, BuyBtn);
  FIELD(Ref<class Label>, Price);
  // The daily rubies, then what the pass brings at once.
  FIELD(std::vector<Ref<class Label>>, Membership4_ItemCounts);

  // The action shows the advertisement and pays its reward.
  void Initailize(Ref<ContentUI> content, Action rewardAction);
  void UpdateMembershipItemCount();

 private:
  void BindButtons() override;
  void Close() override;
  void WatchAd();
  void Buy();

  Action adRewardAction;
  const struct IAPData* data = nullptr;
};

}  // namespace kestrune
