#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The dragon above the relics.
class DragonRelicInfo : public Component {
  CONTENT(DragonRelicInfo);

 public:
  void Initialize();
};

}  // namespace kestrune
