#include "game/ui/UICombatPowerMsg.h"

#include "engine/ui/Label.h"
#include "game/ui/PowerChange.h"

namespace kestrune {

REGISTER(UICombatPowerMsg);

void UICombatPowerMsg::UpdateTitle(std::string_view msg) {
  StatTitle->SetText(msg);
}

void UICombatPowerMsg::Activate(std::string_view power) {
  IncreaseAmount->object->Hide();
  CombatPowerText->Color = PowerChange::Gain;
  CombatPowerText->SetText("      " + std::string(power));
}

void UICombatPowerMsg::Activate(std::int64_t prevPower, std::int64_t currPower) {
  CombatPowerText->Color = {1, 1, 1, 1};
  PowerChange::Write(*CombatPowerText, *IncreaseAmount, prevPower, currPower);
}

}  // namespace kestrune
