#include "game/quests/TutorialSystem.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(TutorialSystem);

void TutorialSystem::DeactivateTutorialElements() {
  PENDING();
}

}  // namespace kestrune
