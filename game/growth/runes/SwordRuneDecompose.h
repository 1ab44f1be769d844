#pragma once

#include "engine/scene/Component.h"
#include "game/ui/IBackButtonPopup.h"

namespace kestrune {

class DragonPopup;

// Melts runes down.
class SwordRuneDecompose : public Component, public IBackButtonPopup {
  CONTENT(SwordRuneDecompose);

 public:
  void Initialize(Ref<DragonPopup> popup);
  void OnBackButtonPressed() override;
};

}  // namespace kestrune
