#include "game/town/trips/DragonTripContent.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(DragonTripContent);

void DragonTripContent::Initialize() {
  PENDING();
  BindUIEventListener();
}

}  // namespace kestrune
