#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "game/rules/ItemData.h"
#include "game/state/UserData.h"

namespace kestrune {

// The free gift of the day at the top of a shop tab.
class StoreDailyFreeItem : public Component {
  CONTENT(StoreDailyFreeItem);

 public:
  FIELD(Ref<class PackRewardItem>, Reward);
  FIELD(Ref<class Label>, Name);
  FIELD(Ref<class Button>, GetBtn);

  // Offers `Count` of the reward key `ID`, once. The action runs after the grant, and records the day's claim.
  void Initialize(Action action, const ItemData& reward);
  // The same by the day's counter in the player's state: the cell is shown until that has counted a claim.
  void Offer(Item gift, int count, int UserData::* claimsToday, std::function<void()> afterClaim);
  // Shows the last offer again, if the counter allows it.
  void Renew();
  void InitPackReward(int key, int count);

  void OnCreate() override;

 private:
  void Claim();

  int UserData::* counter = nullptr;
  std::function<void()> onClaimed;
  Action getAction;
  ItemData itemData;
};

}  // namespace kestrune
