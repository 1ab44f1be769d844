#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Lies on the way out of a section and starts the tutorial step that belongs to the next one.
class TutorialTrigger : public Component {
  CONTENT(TutorialTrigger);

 public:
  FIELD(int, StageSection);

  bool triggered = false;

  void OnTriggerEnter(Collider& other) override;
};

}  // namespace kestrune
