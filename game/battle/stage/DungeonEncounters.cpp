#include "game/app/Pending.h"
#include "game/battle/stage/BossTrigger.h"

namespace kestrune {

void BossTrigger::StartDungeonEncounter() {
  PENDING();
}

void BossTrigger::StartPVPEncounter() {
  PENDING();
}

}  // namespace kestrune
