#include "game/quests/TutorialSystem.h"

namespace kestrune {

REGISTER(TutorialSystem);

void TutorialSystem::DeactivateTutorialElements() {
  FadeCanvas->Hide();
  ElementCanvas->Hide();
  Fader->Hide();
}

}  // namespace kestrune
