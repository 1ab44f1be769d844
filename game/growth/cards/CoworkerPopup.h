#pragma once

#include "game/growth/hero/HeroFrame.h"

namespace kestrune {

class HeroPopup;

// The coworker tab of the hero window.
class CoworkerPopup : public HeroFrame {
  CONTENT(CoworkerPopup);

 public:
  void Initialize(Ref<HeroPopup> popup);
};

}  // namespace kestrune
