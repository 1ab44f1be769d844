/*
 * Places one sword at the caster and tosses a coin for the way it turns.
 */
#include "engine/base/Random.h"
#include "game/skills/hero/CardSkill.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/weapons/BigSword.h"

namespace kestrune {

// A giant sword sweeps around the caster, one way or the other.
class SummonBigSword : public CardSkill {
  CONTENT(SummonBigSword);

 public:
  FIELD(Ref<Template>, BigSwordObj);

  void Execute(Player& caster) const override {
    PlaySound("WheelWind");
    const bool isRight = Random::Range(0, 2) == 0;
    BigSword& sword = *Spawn<BigSword>(BigSwordObj, PositionOf(caster));
    // The same flag flips the sword's picture and is passed on as its turning direction, so the
    // two must change together.
    sword.object->SetLocalScale({1, isRight ? 1.0f : -1.0f, 1});
    sword.SetExecutor(&caster, RollAttack(caster, GetDamageRate(caster)), isRight);
  }
};
REGISTER(SummonBigSword);

}  // namespace kestrune
