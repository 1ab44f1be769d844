#pragma once

#include <vector>

#include "game/skills/kit/Guards.h"

namespace kestrune {

// A beam of light on its caster that hurts in a steady rhythm whoever stays in it.
class FlashLight : public Component {
  CONTENT(FlashLight);

 public:
  FIELD(Ref<class Skeleton>, Anim);
  FIELD(float, DamageTick, 0.2f);
  FIELD(float, LifeTime, 2);
  FIELD(Ref<Template>, HitFx);

  void Init(Ref<Player> executor, double damage);

  void OnFrame() override;
  void OnTriggerStay(Collider& other) override;
  void OnTriggerExit(Collider& other) override;

 private:
  struct Timer {
    SameUnit unit;
    // When it entered or was last hit.
    double since;
  };

  void Burn(Player& unit) const;

  Ref<Player> Executor;
  double damage = 0;
  float time = 0;
  std::vector<Timer> damageTimers;
};

}  // namespace kestrune
