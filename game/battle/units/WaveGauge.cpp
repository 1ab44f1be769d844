#include "game/battle/units/WaveGauge.h"

#include <fmt/format.h>

#include "engine/base/Numbers.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace kestrune {

REGISTER(WaveGauge);

void WaveGauge::Initialize(int maxWave) {
  WaveEndFx->object->Hide();
  GaugeUI->Fill = 0;
  MaxWave = maxWave;
  waveIdx = 0;
  PlacePercent();
}

void WaveGauge::UpdateGauge(int currWave, int lastWave, int enemyCount, int entireEnemyCount) {
  // A wave without enemies is over.
  const double done = entireEnemyCount > 0 ? double(entireEnemyCount - enemyCount) / entireEnemyCount : 1;
  GaugeUI->Fill = lastWave > 0 ? float((currWave - 1 + done) / lastWave) : 0;
  WavePercent->SetText(fmt::format("{}%", ToInt(done * 100)));
}

void WaveGauge::ActivateWaveClearFx() {
  if (!HasNextPoint()) return;
  WaveEndFx->object->Show();
  WaveEndFx->object->SetWorldPosition(Points.at(++waveIdx)->WorldPosition());
  WaveEndFx->Clear();
  WaveEndFx->ToRest();
  WaveEndFx->Set("on").OnComplete(this, [this] { WaveEndFx->object->Hide(); });
  PlacePercent();
}

void WaveGauge::PlacePercent() {
  if (HasNextPoint())
    WavePercent->object->SetWorldPosition(
        (Points.at(waveIdx)->WorldPosition() + Points.at(waveIdx + 1)->WorldPosition()) / 2);
}

}  // namespace kestrune
