#pragma once

#include "game/battle/units/Player.h"

namespace kestrune {

// A rock that breaks out of the ground and knocks whoever it meets into the air.
class EarthWaveStone : public Component {
  CONTENT(EarthWaveStone);

 public:
  FIELD(Ref<Template>, HitFx);

  void Init(Ref<Player> executor, double damage);
  void OnTriggerEnter(Collider& other) override;

 private:
  Ref<Player> Executor;
  double damage = 0;
};

}  // namespace kestrune
