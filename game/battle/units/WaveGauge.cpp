#include "game/battle/units/WaveGauge.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(WaveGauge);

void WaveGauge::Initialize(int) {
  PENDING();
}
void WaveGauge::UpdateGauge(int, int, int, int) {
  PENDING();
}
void WaveGauge::ActivateWaveClearFx() {
  PENDING();
}

}  // namespace kestrune
