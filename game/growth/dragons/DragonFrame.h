#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

class DragonPopup;

// Feeds the dragons.
class DragonFrame : public Component {
  CONTENT(DragonFrame);

 public:
  OPTIONAL_FIELD(Ref<class Button>, LevelUpDirectBtn);

  void Initialize(Ref<DragonPopup> popup);
};

}  // namespace kestrune
