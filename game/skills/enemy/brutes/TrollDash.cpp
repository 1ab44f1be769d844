#include "game/skills/enemy/WarnedDash.h"

namespace kestrune {

class TrollDash : public WarnedDash {
  CONTENT(TrollDash);

  Routine SkillRoutine(Player& caster) const override {
    return Charge(caster, {{105032, Shouts::TakeThis, 105033}, "win", "skill_1", false, 1});
  }
};
REGISTER(TrollDash);

}  // namespace kestrune
