#pragma once

#include "game/growth/hero/HeroFrame.h"

namespace kestrune {

class HeroPopup;

// The character tab.
class CharacterFrame : public HeroFrame {
  CONTENT(CharacterFrame);

 public:
  OPTIONAL_FIELD(Ref<class HeroTraining>, HeroTraining);

  void Initialize(Ref<HeroPopup> popup);
};

}  // namespace kestrune
