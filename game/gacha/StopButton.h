#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Ends what goes on by itself, such as summons. It goes once the player has not touched the screen for a second, since
// a further tap must not buy what lies below it.
class StopButton : public Component {
  CONTENT(StopButton);

 public:
  void OnCreate() override;
  void OnShow() override;

 private:
  Routine GoSoon();
};

}  // namespace kestrune
