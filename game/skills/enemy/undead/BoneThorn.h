#pragma once

#include "game/battle/units/Player.h"

namespace kestrune {

// Hurts and throws back the units of the hero's side that it touches.
class BoneThorn : public Component {
  CONTENT(BoneThorn);

 public:
  OPTIONAL_FIELD(Ref<Template>, HitFx);

  void SetExecutor(Ref<Player> caster, double damage);
  void OnTriggerEnter(Collider& other) override;

 private:
  Ref<Player> executor;
  double damage = 0;
};

}  // namespace kestrune
