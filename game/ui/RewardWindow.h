#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Shows what the player has just been given.
class RewardWindow : public Component {
  CONTENT(RewardWindow);
};

}  // namespace kestrune
