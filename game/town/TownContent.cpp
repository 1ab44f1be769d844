#include "game/town/TownContent.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(TownContent);

void TownContent::CloseAllContent() {
  PENDING();
}

void TownContent::ActivateLab() {
  PENDING();
}
void TownContent::ActivateDragonTrip() {
  PENDING();
}
void TownContent::ActivateFarm() {
  PENDING();
}
void TownContent::ActivateFishing() {
  PENDING();
}

}  // namespace kestrune
