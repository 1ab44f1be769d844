#include "game/skills/hero/Skill.h"

namespace kestrune {

// Has no pattern: it spends its cooldown and gives the caster back.
class GoblinKingCrash : public Skill {
  CONTENT(GoblinKingCrash);

 public:
  void Execute(Player& caster) const override { ReturnToIdle(caster, false); }
};
REGISTER(GoblinKingCrash);

}  // namespace kestrune
