#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

// A gust that throws back and stuns the opponents around the caster.
class KnockbackWind : public RoutineSkill {
  CONTENT(KnockbackWind);

 public:
  FIELD(Ref<Template>, WindObj);
  FIELD(float, Radius, 6);

 private:
  Routine SkillRoutine(Player& caster) const override {
    const bool holdsCaster = caster.ActionState == ActionState::Skill;
    const Borrowed gust = AttachEffect(WindObj, caster, 1 / caster.CharacterSize);
    FigureOf(gust.Get()).Set("on");
    for (Player& unit : VictimsInCircle(caster, PositionOf(caster), Radius, Skip::Unpushable | Skip::Immovable)) {
      PushAway(unit, PositionOf(caster), 0.2f, 5, FacingOf(caster));
      Stun(unit, 0.5f);
    }
    co_await Seconds{1};
    if (holdsCaster && caster.ActionState == ActionState::Skill) ReturnToIdle(caster, false);
  }
};
REGISTER(KnockbackWind);

}  // namespace kestrune
