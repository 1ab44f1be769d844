#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

// A quick roar that hurts, stuns and throws back all opponents near the caster. Nobody resists the push.
class DragonewtRoar : public RoutineSkill {
  CONTENT(DragonewtRoar);

 public:
  FIELD(Ref<Template>, MotionFx);

 private:
  Routine SkillRoutine(Player& caster) const override {
    Play(caster, "skill_1");
    AttachEffect(MotionFx, caster);
    co_await Seconds{0.3f};

    ShakeCamera(1.5f, 0.3f);
    for (Player& unit : VictimsInCircle(caster, PositionOf(caster), 10, Skip::Unpushable)) {
      ForceAway(unit, PositionOf(caster), 0.15f, 5);
      Hit(unit, caster.MinAtkPower, caster);
      Stun(unit, 2);
    }
    co_await Seconds{1};
    caster.StartAI();
    ReturnToIdle(caster, true);
  }
};
REGISTER(DragonewtRoar);

}  // namespace kestrune
