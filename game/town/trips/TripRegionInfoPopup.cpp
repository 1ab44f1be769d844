#include "game/town/trips/TripRegionInfoPopup.h"

namespace kestrune {

REGISTER(TripRegionInfoPopup);

}  // namespace kestrune
