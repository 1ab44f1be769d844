#pragma once

#include "game/skills/kit/Guards.h"

namespace kestrune {

// A soul that homes in on a unit and heals it.
class BloodMageSoul : public Component {
  CONTENT(BloodMageSoul);

 public:
  void SetHealAmount(double amount) { healAmount = amount; }
  void DoMove(Ref<Player> target) { StartRoutine(Home(target)); }

 private:
  Routine Home(SameUnit target);

  double healAmount = 0;
};

}  // namespace kestrune
