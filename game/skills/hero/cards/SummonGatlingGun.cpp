/*
 * Sets up a fan of guns around a living caster in one go and gives each its own damage roll.
 */
#include "game/skills/hero/CardSkill.h"
#include "game/skills/hero/objects/GatlingGun.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

// Guns appear in a half circle below the caster.
class SummonGatlingGun : public CardSkill {
  CONTENT(SummonGatlingGun);

 public:
  FIELD(Ref<Template>, GatlingGun);
  FIELD(int, SummonCount, 5);

  void Execute(Player& caster) const override {
    if (caster.IsDead()) return;
    // Five guns stand 180 / 4 = 45 degrees apart, from 180 to 360. A single gun gets a step of 0,
    // which avoids a division by zero.
    const int step = SummonCount > 1 ? 180 / (SummonCount - 1) : 0;
    for (int i = 0; i < SummonCount; ++i) {
      // The field hides the type of the same name, so the type needs the word `class`.
      auto& gun =
          *Spawn<class GatlingGun>(GatlingGun, PositionOf(caster) + AtAngle(float(step * i + 180)) * 2.7f, 1.1f);
      gun.SetExecutor(&caster, RollAttack(caster, GetDamageRate(caster)));
      gun.Dissolve();
    }
  }
};
REGISTER(SummonGatlingGun);

}  // namespace kestrune
