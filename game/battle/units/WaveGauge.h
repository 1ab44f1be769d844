#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace kestrune {

// Shows how far a battle of several waves has come.
class WaveGauge : public Component {
  CONTENT(WaveGauge);

 public:
  FIELD(Ref<class Image>, GaugeUI);
  // One for each border between waves.
  FIELD(std::vector<Ref<Object>>, Points);
  FIELD(Ref<class Skeleton>, WaveEndFx);
  FIELD(Ref<class Label>, WavePercent);

  void Initialize(int maxWave);
  void UpdateGauge(int currWave, int lastWave, int enemyCount, int entireEnemyCount);
  void ActivateWaveClearFx();

 private:
  bool HasNextPoint() const { return waveIdx + 1 < int(Points.size()); }
  // Puts the percentage between the points of the present wave.
  void PlacePercent();

  int MaxWave = 0, waveIdx = 0;
};

}  // namespace kestrune
