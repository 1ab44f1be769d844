#pragma once

#include "game/growth/hero/HeroFrame.h"

namespace kestrune {

class HeroPopup;

// The skill tab of the hero window.
class SkillFrame : public HeroFrame {
  CONTENT(SkillFrame);

 public:
  void Initialize(Ref<HeroPopup> popup);
};

}  // namespace kestrune
