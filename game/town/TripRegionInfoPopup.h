#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// A region of the dragon trips, and the dragon that goes there.
class TripRegionInfoPopup : public Component {
  CONTENT(TripRegionInfoPopup);

 public:
  // Its notice dot.
  void CheckAccelerateTicket();
};

}  // namespace kestrune
