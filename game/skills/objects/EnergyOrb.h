#pragma once

#include "game/battle/units/Player.h"

namespace kestrune {

// Hovers over its owner and burns one target with short bursts of a laser.
class EnergyOrb : public Component {
  CONTENT(EnergyOrb);

 public:
  FIELD(Ref<class LaserLine>, Laser);
  FIELD(float, LifeTime, 11);
  FIELD(float, TickTime, 2);
  FIELD(float, KnockbackPower, 1.2f);

  void ActivateLaser(Ref<Player> owner, Ref<Player> victim);

  void OnHide() override { isEnabled = false; }
  void OnFrame() override;

 private:
  Routine LaserRoutine();

  Ref<Player> executor, target;
  float time = 0, tick = 0;
  bool isEnabled = false;
};

}  // namespace kestrune
