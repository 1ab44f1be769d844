#pragma once

#include "game/battle/units/Projectile.h"

namespace kestrune {

// Freezes whom it meets, and passes through those that are frozen already.
class ColdBeamProjectile : public Projectile {
  CONTENT(ColdBeamProjectile);

 public:
  OPTIONAL_FIELD(Ref<Template>, FreezeEffect);
  FIELD(float, FreezeTime, 8);

  void OnTriggerEnter(Collider& other) override;
};

}  // namespace kestrune
