#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The main quest on the main screen.
class Quest : public Component {
  CONTENT(Quest);

 public:
  // Counts towards the current quest when it is of that kind and not yet complete.
  void AddProgress(int questType, int amount);
};

}  // namespace kestrune
