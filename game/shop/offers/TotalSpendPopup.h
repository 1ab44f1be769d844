#pragma once

#include <vector>

#include "game/ui/ClockWindow.h"

namespace kestrune {

// Rewards for all that was bought during an event.
class TotalSpendPopup : public ClockWindow {
  CONTENT(TotalSpendPopup);

 public:
  FIELD(Ref<class Template>, RewardItemPrefab);
  FIELD(Ref<Object>, InfoPopup);
  FIELD(Ref<class ScrollView>, Scroll);
  FIELD(Ref<class Button>, InfoButton);
  FIELD(Ref<class Button>, InfoCloseBtn);
  FIELD(Ref<class Button>, RubyButton);
  FIELD(Ref<class Countdown>, Timer);
  std::vector<Ref<class TotalSpendRewardItem>> RewardItems;

  void Initialize(Ref<ContentUI> content);
  void CheckDailyFree();
  void InitRewardItems();
  // To be called after a purchase, which can be made from an item card above the window.
  void CheckProgress();
  void OnBackButtonPressed() override;

 private:
  void ClaimDailyFree();
  void BindButtons() override;
  void OnSecond() override { CheckDailyFree(); }
  void Close() override;
};

}  // namespace kestrune
