#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

class DragonPopup;

// The relic tab of the dragon window.
class DragonRelicFrame : public Component {
  CONTENT(DragonRelicFrame);

 public:
  void Initialize(Ref<DragonPopup> popup);
};

}  // namespace kestrune
