#include "game/town/TripRegionInfoPopup.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(TripRegionInfoPopup);

void TripRegionInfoPopup::CheckAccelerateTicket() {
  PENDING();
}

}  // namespace kestrune
