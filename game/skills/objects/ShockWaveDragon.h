#pragma once

#include "game/battle/units/Player.h"

namespace kestrune {

// A summoned dragon that breathes one shock wave the way it faces, and vanishes.
class ShockWaveDragon : public Component {
  CONTENT(ShockWaveDragon);

 public:
  FIELD(Ref<Template>, ShockWaveFx);
  OPTIONAL_FIELD(Ref<Template>, HitFx);
  FIELD(Ref<class Skeleton>, SkeletonAnim);

  void DOShockWave(Ref<Player> executor, double damage) { StartRoutine(Breathe(executor, damage)); }

 private:
  Routine Breathe(Ref<Player> executor, double damage);
};

}  // namespace kestrune
