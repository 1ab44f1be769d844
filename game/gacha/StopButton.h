#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Ends what goes on by itself, such as summons. It goes once the player has not touched the screen for a second and a
// half, since a further tap must not buy what lies below it, and after three at the latest.
class StopButton : public Component {
  CONTENT(StopButton);

 public:
  // What lies below it can be pressed from now on.
  Event<> OnGone;

  void OnCreate() override;
  void OnShow() override;

 private:
  Routine GoSoon();
};

}  // namespace kestrune
