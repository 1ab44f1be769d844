#pragma once

#include <vector>

#include "game/battle/units/Player.h"

namespace kestrune {

// A segment of a beam: it draws the player's side toward its centre and burns it in every physics step.
class LaserCollider : public Component {
  CONTENT(LaserCollider);

 public:
  FIELD(float, KnockbackTime, 0.15f);
  FIELD(float, KnockbackPower, 3);

  void SetExecutor(Ref<Player> owner) { executor = owner; }
  void OnTriggerStay(Collider& other) override;

 private:
  Ref<Player> executor;
};

// A beam that grows segment by segment.
class DragonNewtLaserLine : public Component {
  CONTENT(DragonNewtLaserLine);

 public:
  FIELD(std::vector<Ref<LaserCollider>>, Colliders);

  void Activate(Ref<Player> executor, int idx);
  void Deactivate();
};

}  // namespace kestrune
