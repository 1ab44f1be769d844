#pragma once

#include "engine/scene/Event.h"
#include "game/battle/units/Projectile.h"

namespace kestrune {

// The bullet of a turret.
class DragonReaperProjectile : public Projectile {
  CONTENT(DragonReaperProjectile);

 public:
  // Runs once, when this flight ends.
  Action onRestoreAction;

  void Restore() override;
  void OnShow() override;
  void OnTriggerEnter(Collider& other) override;

 private:
  std::optional<float> templateSpeed;
};

}  // namespace kestrune
