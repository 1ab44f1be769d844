#pragma once

#include <cstdint>
#include <vector>

#include "game/ui/ClockWindow.h"

namespace kestrune {

// What has gathered since the player last collected it, also while the game was closed.
class OfflinePopup : public ClockWindow {
  CONTENT(OfflinePopup);

 public:
  FIELD(Ref<class Label>, Time);
  FIELD(std::vector<Ref<class OfflineRepresentItem>>, RepresentItems);
  FIELD(Ref<class ScrollView>, Scroll);
  FIELD(Ref<class Template>, RewardPrefab);
  FIELD(Ref<class Button>, RewardBtn);
  FIELD(Ref<class Button>, AdRewardBtn);
  FIELD(Ref<Object>, NoReward);
  FIELD(Ref<class Label>, RewardAdCount);
  std::vector<Ref<class OfflineRewardItem>> Items;
  // Run once, when the player has closed the window.
  Action OnCloseAction;

  void Initialize(Ref<ContentUI> content);
  void UpdateTimer();
  void InitOfflineReward(std::int64_t away);
  void SetRepresentItems();
  void UpdateAdButton();
  // False when nothing is due.
  bool AddOfflineReward(int multiplier);

 private:
  void BindButtons() override;
  void OnSecond() override;
  void Close() override;
  void OfferAd();
};

}  // namespace kestrune
