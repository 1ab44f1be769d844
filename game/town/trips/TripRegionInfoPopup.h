#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

class TripRegionInfoPopup : public Component {
  CONTENT(TripRegionInfoPopup);

 public:
  void CheckAccelerateTicket() {}
};

}  // namespace kestrune
