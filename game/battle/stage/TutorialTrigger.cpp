#include "game/battle/stage/TutorialTrigger.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(TutorialTrigger);

void TutorialTrigger::OnTriggerEnter(Collider&) {
  PENDING();
}

}  // namespace kestrune
