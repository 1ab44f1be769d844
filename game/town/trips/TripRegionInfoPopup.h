#pragma once

#include <vector>

#include "game/ui/SubPopup.h"

namespace kestrune {

struct TripDragon;

// A region of the dragon trips: the choice of a dragon while it is free, else what the trip has brought so far.
class TripRegionInfoPopup : public SubPopup {
  CONTENT(TripRegionInfoPopup);

 public:
  FIELD(Ref<class Label>, RegionName);
  FIELD(Ref<class Skeleton>, RegionAni);
  FIELD(Ref<class Skeleton>, CharacterAni);
  FIELD(Ref<Object>, DefenseEffect);
  FIELD(Ref<Object>, Dragon);
  FIELD(Ref<class Label>, TripLevel);
  FIELD(Ref<Object>, Gauge);
  FIELD(Ref<class Label>, ExpText);
  FIELD(Ref<class Image>, ExpGauge);
  FIELD(std::vector<Ref<class TripRewardItem>>, TripRewardItemInfo);

  FIELD(Ref<Object>, Ready);
  FIELD(Ref<class Template>, TripDragonItemPrefab);
  FIELD(Ref<class ScrollView>, TripDragonScroll);
  FIELD(Ref<class Button>, StartBtn);
  FIELD(Ref<Object>, RestBtns);
  FIELD(Ref<class Button>, AccelerateBtn);
  FIELD(Ref<Object>, AccelerateBtnDot);
  FIELD(Ref<class Button>, AdAccelerateBtn);
  FIELD(Ref<class Label>, RewardAdCount);

  FIELD(Ref<Object>, Trip);
  FIELD(Ref<class Label>, TimerText);
  FIELD(Ref<class Label>, AddExp);
  FIELD(std::vector<Ref<class TripRewardItem>>, TripRewardItems);
  FIELD(Ref<class Button>, GetRewardBtn);
  FIELD(Ref<Object>, RewardBtnDot);

  std::vector<Ref<class TripDragonItem>> TripDragonItems;
  // A dragon has set out, or its trip has been claimed.
  Event<> OnChanged;

  // Opens it.
  void Initialize(Ref<class DragonTripRegion> shown);
  void SelectDragon(int dragon);
  // All that depends on the time.
  void CheckTimer();
  // Updates the notice dot of AccelerateBtn.
  void CheckAccelerateTicket();

 private:
  void BindButtons() override;
  void InitTripDragonItems();
  void UpdateDragon(const TripDragon& dragon);
  void ShowTrip(const TripDragon& dragon);
  void Start();
  void Claim();

  Ref<DragonTripRegion> region;
  // -1 for none.
  int selectedDragon = -1;
};

}  // namespace kestrune
