#include "game/skills/hero/Skill.h"

namespace kestrune {

// Strikes nobody: the cast only spends the slot's cooldown.
class GoblinKingCrash : public Skill {
  CONTENT(GoblinKingCrash);

 public:
  void Execute(Player& caster) const override { ReturnToIdle(caster, false); }
};
REGISTER(GoblinKingCrash);

}  // namespace kestrune
