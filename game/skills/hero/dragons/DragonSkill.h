#pragma once

#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Guards.h"

namespace kestrune {

// What the skills of the dragon companions share. The dragon first flies to its hero, and then acts around itself.
class DragonSkill : public RoutineSkill {
  CONTENT(DragonSkill);

 public:
  // In percent of an attack.
  FIELD(float, DamageRate, 100);

  float GetDamageRate() const { return DamageRate / 100; }
  // The unit that the dragon follows or, in the arena, where it follows nobody, the hero of its side.
  static Ref<Player> GetFollowTarget(const Player& executor);

 protected:
  static bool IsArena();
  double DamageOf(const Player& dragon) const { return dragon.MaxAtkPower * GetDamageRate(); }
  // Flies toward the follow target at a multiple of the dragon's speed, while the dragon grows by `growth` a second.
  static Routine Approach(Player& dragon, float seconds, float speedFactor, float growth = 0);
  // The dragon is unseen until the guard ends.
  [[nodiscard]] static Finally HideFigure(Player& dragon);
};

}  // namespace kestrune
