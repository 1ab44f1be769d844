#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/scene/Component.h"

namespace kestrune {

// "3:5:9": without leading zeros, and without whole days.
std::string TripClock(std::int64_t seconds, std::string_view separator = ":");
// Shows the figure of that dragon, idling.
void ShowDragon(class Skeleton& figure, int dragon);

// A reward of a region.
class TripRewardItem : public Component {
  CONTENT(TripRewardItem);

 public:
  FIELD(Ref<class Image>, Reward);
  FIELD(Ref<class Label>, RewardCount);

  // A count of 0 is not shown.
  void SetReward(int itemKey, double count);
  // One widget for each reward of the region, with what so many units of a trip bring.
  static void Fill(const std::vector<Ref<TripRewardItem>>& widgets, const struct DragonTripData& region, int units);
};

}  // namespace kestrune
