#include "game/battle/units/HealthBar.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(HealthBar);

void HealthBar::InitBar(Player&) {
  PENDING();
}
void HealthBar::UpdateHealthBar(double) {
  PENDING();
}

}  // namespace kestrune
