#pragma once

#include "game/growth/hero/HeroClassAnim.h"

namespace kestrune {

// The hero before or after a change of class.
class ClassUpCostume : public HeroClassAnim {
  CONTENT(ClassUpCostume);

 public:
  void SetToCurrentCostume();
};

}  // namespace kestrune
