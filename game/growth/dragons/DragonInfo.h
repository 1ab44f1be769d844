#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

class DragonPopup;

// The dragon in use, and the list of the others.
class DragonInfo : public Component {
  CONTENT(DragonInfo);

 public:
  void Initialize(Ref<DragonPopup> popup);
  void CheckFirstBuyBtn();
};

}  // namespace kestrune
