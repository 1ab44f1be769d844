#include "game/quests/TutorialSystem.h"

#include "engine/ui/Button.h"
#include "engine/ui/Spotlight.h"

namespace kestrune {

REGISTER(TutorialSystem);

void TutorialSystem::OnStart() {
  SkipButton->object->Hide();
  SkipButton->OnClick.Add(this, [this] { skipAction.Run(); });
}

void TutorialSystem::ActivateTutorialFader(float smoothness) {
  TutorialFadeCanvas->Show();
  TutorialElementCanvas->Show();
  TutorialFader->object->Show();
  TutorialFader->Smoothness = smoothness;
}

void TutorialSystem::DeactivateTutorialElements() {
  TutorialFadeCanvas->Hide();
  TutorialElementCanvas->Hide();
  TutorialFader->object->Hide();
}

}  // namespace kestrune
