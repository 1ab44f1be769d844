#pragma once

#include <vector>

#include "game/town/TownScreen.h"

namespace kestrune {

// The regions to which dragons travel. One is open for each dragon that the player has.
class DragonTripContent : public TownScreen {
  CONTENT(DragonTripContent);

 public:
  FIELD(Ref<class TripRegionInfoPopup>, RegionInfoPopup);
  FIELD(Ref<class ScrollView>, Scroll);
  FIELD(std::vector<Ref<class DragonTripRegion>>, Regions);
  FIELD(Ref<class Label>, AccelerateTicket);
  FIELD(Ref<class Label>, DragonCount);

  void Initialize() override;

 private:
  void BindButtons() override;
  void OnTick() override;
  void ChangeAccelerateTicket(int tickets);
};

}  // namespace kestrune
