#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The canvases on which guides dim and point at the screen.
class TutorialSystem : public Component {
  CONTENT(TutorialSystem);

 public:
  FIELD(Ref<Object>, FadeCanvas);
  FIELD(Ref<Object>, ElementCanvas);
  FIELD(Ref<Object>, Fader);

  void DeactivateTutorialElements();
};

}  // namespace kestrune
