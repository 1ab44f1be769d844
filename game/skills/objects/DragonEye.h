#pragma once

#include "game/battle/units/Player.h"

namespace kestrune {

// The timers, the shield and the believers of the dragon-eye boss on its object.
class DragonEye : public Component {
  CONTENT(DragonEye);

 public:
  FIELD(Ref<Object>, Shield);
  FIELD(float, SummonCoolDown, 15);
  FIELD(float, LaserCoolDown, 8);
  // Seconds that are left; the template says how a fight begins.
  FIELD(float, SummonDelay);
  FIELD(float, LaserDelay);
  FIELD(Ref<Template>, BelieverPrefab);
  int SummonCount = 0;

  void SetLaserDelay() { LaserDelay = LaserCoolDown; }
  void SetSummonDelay() { SummonDelay = SummonCoolDown; }
  void ActivateShield() { SetShield(true); }
  void DeactivateShield() { SetShield(false); }
  // The first call of a fight only raises SummonCount: the first believers came with the boss.
  void SummonBelievers();
  // Any other enemy in the current section counts as one.
  static bool HasBelievers();

  void OnCreate() override;
  void OnShow() override;
  void OnFrame() override;

 private:
  void SetShield(bool up);

  Ref<Player> player;
  float firstSummonDelay = 0, firstLaserDelay = 0;
};

}  // namespace kestrune
