#pragma once

#include "game/battle/units/Player.h"

namespace kestrune {

// A jet of fire that hangs on its caster and burns what stands in front of it.
class ChasingFlame : public Component {
  CONTENT(ChasingFlame);

 public:
  // The camera follows it while the player's own hero carries the flame.
  FIELD(Ref<Object>, CamPos);
  FIELD(float, DamageRange, 8);
  FIELD(float, DamageHeight, 3.5f);
  FIELD(float, maxLifeTime, 6);

  void Initialize(Ref<Player> executor, double damage);

  void OnFrame() override;
  void OnHide() override;

 private:
  bool LeadsCamera() const;
  void Burn();

  Ref<Player> executor;
  double damage = 0;
  float damageTick = 0, lifeTime = 0;
};

}  // namespace kestrune
