#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

struct DragonTripData;

// A region in the list: locked, free, or with the dragon that is there and its time.
class DragonTripRegion : public Component {
  CONTENT(DragonTripRegion);

 public:
  FIELD(Ref<class Button>, Button);
  FIELD(Ref<class Label>, RegionName);
  FIELD(Ref<Object>, Locked);
  FIELD(Ref<class Label>, UnlockStage);
  FIELD(Ref<Object>, Unlocked);
  FIELD(Ref<Object>, BuildingObject);
  FIELD(Ref<class Skeleton>, BuildingAnim);
  FIELD(Ref<class Skeleton>, DragonAnim);
  FIELD(Ref<Object>, DefenseEffect);
  FIELD(Ref<Object>, Timer);
  FIELD(Ref<class Label>, TimerText);
  FIELD(Ref<class Image>, TimerGauge);
  FIELD(Ref<class Label>, TripState);
  FIELD(Ref<Object>, Dot);
  FIELD(std::vector<Ref<class TripRewardItem>>, Rewards);

  // Hides it when the table has no such region.
  void Initialize(int id);
  const DragonTripData& Data() const { return *data; }
  bool IsOpen() const;
  void CheckState();
  void SetTimer();

 private:
  const DragonTripData* data = nullptr;
};

}  // namespace kestrune
