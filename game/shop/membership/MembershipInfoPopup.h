/*
 * Declares the window for one membership at a time. Initialize must come first, as the index and
 * product it stores are what the buttons act on; CheckButton may then be repeated alone to refresh
 * them.
 */
#pragma once

#include <vector>

#include "game/ui/ContentWindow.h"

namespace kestrune {

struct IAPData;

// What one membership holds, with its price or its daily rubies.
class MembershipInfoPopup : public ContentWindow {
  CONTENT(MembershipInfoPopup);

 public:
  // Holds one page per membership index; Initialize shows the matching one.
  FIELD(std::vector<Ref<Object>>, InfoUI);
  FIELD(Ref<class Label>, ApplyingText);
  FIELD(Ref<class Label>, Valuation);
  FIELD(Ref<class Button>, GetRewardBtn);
  FIELD(Ref<class Button>, BuyIAPBtn);
  FIELD(Ref<class Label>, Price);
  FIELD(Ref<class Label>, DailyRuby);
  FIELD(std::vector<Ref<class Label>>, Membership1_ItemCounts);
  FIELD(std::vector<Ref<class Label>>, Membership2_ItemCounts);
  FIELD(std::vector<Ref<class Label>>, Membership3_ItemCounts);
  FIELD(std::vector<Ref<class Label>>, Membership4_ItemCounts);

  void Initialize(int index, const IAPData& product);
  void CheckButton();
  void GetDailyReward();
  void TryBuyProduct();

 private:
  void UpdateMembershipItemCount();
  void BindButtons() override;
  void Close() override { Dismiss(); }

  // Not owned, and null until Initialize; TryBuyProduct dereferences it without a test.
  const IAPData* data = nullptr;
  int membershipIdx = 0;
};

}  // namespace kestrune
