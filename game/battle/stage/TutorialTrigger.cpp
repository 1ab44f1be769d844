#include "game/battle/stage/TutorialTrigger.h"

#include "game/app/Pending.h"
#include "game/battle/stage/StageSection.h"

namespace kestrune {

REGISTER(TutorialTrigger);

void TutorialTrigger::OnTriggerEnter(Collider&) {
  PENDING();
}

void StageSection::TriggerTutorial(Tutorial) {
  PENDING();
}

}  // namespace kestrune
