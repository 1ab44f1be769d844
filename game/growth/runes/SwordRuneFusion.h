#pragma once

#include "engine/scene/Component.h"
#include "game/ui/IBackButtonPopup.h"

namespace kestrune {

class DragonPopup;

// The altar on which runes are fused.
class SwordRuneFusion : public Component, public IBackButtonPopup {
  CONTENT(SwordRuneFusion);

 public:
  void Initialize(Ref<DragonPopup> popup);
  void OnBackButtonPressed() override;
};

}  // namespace kestrune
