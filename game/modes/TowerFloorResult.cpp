#include "game/modes/TowerFloorResult.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(TowerFloorResult);

void TowerFloorResult::Initialize() {
  PENDING();
}

void TowerFloorResult::ActivateWin(int) {
  PENDING();
}

void TowerFloorResult::ActivateLose(int) {
  PENDING();
}

}  // namespace kestrune
