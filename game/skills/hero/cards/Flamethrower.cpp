#include "game/skills/hero/CardSkill.h"
#include "game/skills/hero/objects/ChasingFlame.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

// The caster carries a jet of fire before it.
class Flamethrower : public CardSkill {
  CONTENT(Flamethrower);

 public:
  FIELD(Ref<Template>, FlameFx);
  // The caster plays `Animation` in a loop.
  FIELD(bool, ApplyAnim, false);
  FIELD(std::string, Animation);

  void Execute(Player& caster) const override {
    if (ApplyAnim) Play(caster, Animation, true);
    PlaySound("Flamethrower");
    AttachEffect(FlameFx, caster)->Get<ChasingFlame>()->Initialize(&caster, RollAttack(caster, GetDamageRate(caster)));
  }
};
REGISTER(Flamethrower);

}  // namespace kestrune
