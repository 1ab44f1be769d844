#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

class DragonPopup;

// The rune tab of the dragon window.
class DragonSwordRuneFrame : public Component {
  CONTENT(DragonSwordRuneFrame);

 public:
  void Initialize(Ref<DragonPopup> popup);
};

}  // namespace kestrune
