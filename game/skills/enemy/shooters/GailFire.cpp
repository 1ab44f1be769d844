/*
 * Fixes the target's position, shows a warning there for 1.3 seconds, then hits the opponents
 * within 5 of that point once. The target can walk out in the meantime, and others can walk in,
 * because the victims are gathered after the wait.
 */
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

// The fire breaks out where the target stood.
class GailFire : public RoutineSkill {
  CONTENT(GailFire);

 public:
  FIELD(Ref<Template>, AreaObject);
  FIELD(Ref<Template>, Aura);
  FIELD(Ref<Template>, HitFx);

 private:
  Routine SkillRoutine(Player& caster) const override {
    constexpr int HeatText = 105034;
    if (!TargetOf(caster)) co_return ReturnToIdle(caster, false);
    Play(caster, "skill_1", true);
    Borrowed aura = AttachEffect(Aura, caster);
    Speak(caster, HeatText);
    const Vec3 point = PositionOf(*caster.Target);
    Borrowed warning = ShowEffect(AreaObject, point);
    co_await Seconds{1.3f};

    aura.Release();
    warning.Release();
    ReturnAfter(ShowEffect(HitFx, point, 2), 1);
    // The roll stands inside the loop, so each victim takes its own damage.
    for (Player& unit : VictimsInCircle(caster, point, 5, Skip::Dead | Skip::Followers | Skip::OwnSide))
      Hit(unit, RollAttack(caster, 2), caster);
    ReturnToIdle(caster, false);
  }
};
REGISTER(GailFire);

}  // namespace kestrune
