#pragma once

#include "game/battle/units/Player.h"

namespace kestrune {

// Hurts in every physics step until it has pushed its victim out. It is destroyed at its end or its executor's.
class TrapProjectile : public Component {
  CONTENT(TrapProjectile);

 public:
  OPTIONAL_FIELD(Ref<Template>, hitEffect);
  FIELD(Ref<Object>, Area);
  FIELD(float, lifeTime, 10);

  void SetExecutor(Ref<Player> executor, double damage);

  void OnFrame() override;
  void OnTriggerStay(Collider& other) override;

 private:
  Ref<Player> Executor;
  double damage = 0;
};

}  // namespace kestrune
