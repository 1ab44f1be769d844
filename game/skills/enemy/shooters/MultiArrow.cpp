/*
 * Reads the target's position once and fires four volleys at it, with the arrows of a volley
 * turned by -10, 0 and 10. Each arrow starts where the caster is at that moment and has its own
 * damage roll.
 */
#include "game/battle/units/Projectile.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

// Four fans of three arrows toward where the target stood.
class MultiArrow : public RoutineSkill {
  CONTENT(MultiArrow);

 public:
  FIELD(Ref<Template>, ProjObj);

 private:
  Routine SkillRoutine(Player& caster) const override {
    if (!TargetOf(caster)) co_return RetrySoon(*this, caster, 0.5f);
    const Vec3 aim = PositionOf(*caster.Target);
    // The return to idle hangs on the animation, not on the volleys, the last of which leaves
    // after 0.3 + 3 * 0.25 = 1.05 seconds.
    IdleAfter(*this, caster, Play(caster, "attack"));
    co_await Seconds{0.3f};
    for (int volley = 0; volley < 4; ++volley) {
      for (const float angle : {-10.0f, 0.0f, 10.0f})
        Spawn<Projectile>(ProjObj, PositionOf(caster))->SetDir(&caster, RollAttack(caster), aim, angle);
      co_await Seconds{0.25f};
    }
  }
};
REGISTER(MultiArrow);

}  // namespace kestrune
