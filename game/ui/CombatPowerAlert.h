#pragma once

#include <cstdint>

#include "engine/scene/Component.h"

namespace kestrune {

// A single banner with a change of the combat power.
class CombatPowerAlert : public Component {
  CONTENT(CombatPowerAlert);

 public:
  FIELD(Ref<class Label>, CombatPowerText);
  FIELD(Ref<class Label>, IncreaseAmount);

  // Show the object first.
  void Activate(std::int64_t prevPower, std::int64_t currPower);

 private:
  Routine HideAfterTime();
};

}  // namespace kestrune
