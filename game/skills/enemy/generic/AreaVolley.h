#pragma once

#include "game/skills/kit/Casting.h"

namespace kestrune {

// Throws that leave areas behind: the first at the target, the others around it.
class AreaVolley : public RoutineSkill {
  CONTENT(AreaVolley);

 public:
  FIELD(Ref<Template>, AttackFx);

 protected:
  // Each throw replaces the animation of the one before, so its key must come within the interval.
  struct Rhythm {
    const char* animation;
    int count;
    float interval, spread;
  };
  Routine Volley(Player& caster, Rhythm rhythm) const;
  virtual void Throw(Vec3, Player&) const {}
};

}  // namespace kestrune
