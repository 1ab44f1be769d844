#include "game/ui/CombatPowerAlert.h"

#include "engine/ui/Label.h"
#include "game/ui/PowerChange.h"

namespace kestrune {

REGISTER(CombatPowerAlert);

void CombatPowerAlert::Activate(std::int64_t prevPower, std::int64_t currPower) {
  PowerChange::Write(*CombatPowerText, *IncreaseAmount, prevPower, currPower);
  StartRoutine(HideAfterTime());
}

Routine CombatPowerAlert::HideAfterTime() {
  co_await RealSeconds{2};
  object->Hide();
}

}  // namespace kestrune
