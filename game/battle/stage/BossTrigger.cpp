#include "game/battle/stage/BossTrigger.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(BossTrigger);

void BossTrigger::OnTriggerEnter(Collider&) {
  PENDING();
}
void BossTrigger::DoTriggerEnter() {
  PENDING();
}

void BossTrigger::UpdateSection() {
  PENDING();
}

}  // namespace kestrune
