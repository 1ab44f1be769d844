#include "game/skills/hero/Skill.h"

namespace kestrune {

// Has no blow of its own: the cast only spends the slot's cooldown.
class WolfScratch : public Skill {
  CONTENT(WolfScratch);

 public:
  void Execute(Player& caster) const override { ReturnToIdle(caster, false); }
};
REGISTER(WolfScratch);

}  // namespace kestrune
