#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Stops what repeats by itself, such as summons. Once pressed, it hides when the screen has not been touched for 1.5
// seconds, or 3 seconds after the press at the latest: a further tap must not buy what lies below it.
class StopButton : public Component {
  CONTENT(StopButton);

 public:
  // Raised when a pressed button has gone: from then on, what lies below it can be pressed.
  Event<> OnGone;

  void OnCreate() override;
  void OnShow() override;

 private:
  Routine GoSoon();
};

}  // namespace kestrune
