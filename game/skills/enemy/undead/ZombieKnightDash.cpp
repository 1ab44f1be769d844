/*
 * Turns the caster to its target, then returns the routine of Charge, set up with this dash's
 * shouts and animations.
 */
#include "game/skills/enemy/WarnedDash.h"

namespace kestrune {

class ZombieKnightDash : public WarnedDash {
  CONTENT(ZombieKnightDash);

  Routine SkillRoutine(Player& caster) const override {
    FaceTarget(caster);
    return Charge(caster, {{Shouts::StandBack, 105037, 105038}, "idle", "skill_2", true, 0.8f});
  }
};
REGISTER(ZombieKnightDash);

}  // namespace kestrune
