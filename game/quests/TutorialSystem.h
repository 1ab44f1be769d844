#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace kestrune {

// The canvases on which guides dim and point at the screen.
class TutorialSystem : public Component {
  CONTENT(TutorialSystem);

 public:
  FIELD(Ref<Object>, TutorialFadeCanvas);
  FIELD(Ref<Object>, TutorialElementCanvas);
  FIELD(Ref<class Spotlight>, TutorialFader);
  // Stands in the interface for a target that lies in the world.
  FIELD(Ref<Object>, Targetter);
  FIELD(Ref<class Button>, SkipButton);
  Action skipAction;

  void ActivateTutorialFader(float smoothness);
  void DeactivateTutorialElements();

  void OnStart() override;
};

}  // namespace kestrune
