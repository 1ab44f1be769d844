#pragma once

#include "game/battle/units/Projectile.h"

namespace kestrune {

// Rolls ever faster and shoves along what it touches.
class IronBallProjectile : public Projectile {
  CONTENT(IronBallProjectile);

 public:
  void InitAccel() { accel = 0; }
  void OnTriggerStay(Collider& other) override;

 protected:
  void DoNormalMove() override;

 private:
  float accel = 0;
};

}  // namespace kestrune
