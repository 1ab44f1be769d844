#pragma once

#include "game/battle/units/Player.h"

namespace kestrune {

// Stands in a battle map until a smith smashes it; then a cloud poisons his opponents for five seconds.
class WaterTank : public Component {
  CONTENT(WaterTank);

 public:
  FIELD(Ref<class Skeleton>, Animation);
  // Where the smith stands to smash it.
  FIELD(Ref<Object>, TargetPoint);
  FIELD(Ref<Template>, PoisonBombEffect);
  FIELD(Ref<Template>, PoisonEffect);
  bool IsDestroyed = false;

  void Boom(Player& executor, double damage);

 private:
  Routine PoisonRoutine(Ref<Player> executor, Vec3 center, double damage);
};

}  // namespace kestrune
