#pragma once

#include <cstdint>
#include <string_view>

#include "engine/scene/Component.h"

namespace kestrune {

// One line of UIPopupMessage: a title, and a value or a change of the combat power.
class UICombatPowerMsg : public Component {
  CONTENT(UICombatPowerMsg);

 public:
  FIELD(Ref<class Label>, StatTitle);
  FIELD(Ref<class Label>, CombatPowerText);
  FIELD(Ref<class Label>, IncreaseAmount);

  void UpdateTitle(std::string_view msg);
  void Activate(std::string_view power);
  void Activate(std::int64_t prevPower, std::int64_t currPower);
};

}  // namespace kestrune
