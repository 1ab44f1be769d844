#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The sword above the runes.
class DragonSwordRuneInfo : public Component {
  CONTENT(DragonSwordRuneInfo);

 public:
  void Initialize();
};

}  // namespace kestrune
