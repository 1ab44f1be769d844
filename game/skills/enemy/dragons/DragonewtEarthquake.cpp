#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

// A warned slam around the caster, which also shakes the section's stones loose.
class DragonewtEarthquake : public RoutineSkill {
  CONTENT(DragonewtEarthquake);

 public:
  FIELD(Ref<Template>, AreaFx);
  FIELD(Ref<Template>, MotionFx);

 private:
  Routine SkillRoutine(Player& caster) const override {
    Play(caster, "idle", true);
    Borrowed warning = ShowEffect(AreaFx, PositionOf(caster), 1.6f);
    co_await Seconds{1.3f};
    warning.Release();
    if (caster.IsDead()) co_return;

    Play(caster, "skill_3");
    AttachEffect(MotionFx, caster);
    co_await Seconds{0.8f};

    ShakeCamera(1.5f, 0.3f);
    for (Player& unit : VictimsInCircle(caster, PositionOf(caster), 8, Skip::Unpushable)) {
      PushAway(unit, PositionOf(caster), 0.15f, 5);
      Hit(unit, caster.MinAtkPower, caster);
      Stun(unit, 2);
    }
    if (const Ref<StageSection> section = StageManager::Instance()->CurrentSection(); section && caster.Target)
      section->DoEarthQuake(&caster);
    caster.StartAI();
    ReturnToIdle(caster, false);
  }
};
REGISTER(DragonewtEarthquake);

}  // namespace kestrune
