#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Warnings.h"

namespace kestrune {

// A fan is aimed at the target; if it still stands there 2.7 s later, it is stunned and loses a quarter of its health.
class DragonEyeLaser : public RoutineSkill {
  CONTENT(DragonEyeLaser);

 public:
  FIELD(Ref<Template>, AreaFx);
  FIELD(Ref<Template>, SkillMotionFx);
  FIELD(Ref<Template>, SkillFx);

 private:
  Routine SkillRoutine(Player& caster) const override {
    if (!TargetOf(caster)) co_return ReturnToIdle(caster, false);
    Play(caster, "attack", true);
    const Vec3 origin = PositionOf(caster), aim = PositionOf(*caster.Target) - origin;
    WarnAlong(AreaFx, origin, AngleOf(aim), {0, 0}, {1.5f, 1.5f});
    co_await Seconds{2};

    ShowBeam(SkillMotionFx, "attack", caster, aim);
    co_await Seconds{0.7f};

    if (Player* target = TargetOf(caster); target && IsInCone(origin, aim, PositionOf(*target), 15, 30)) {
      Stun(*target, 2.5f);
      Hit(*target, target->EntireHP * 0.25, caster);
    }
    co_await Seconds{0.2f};
    ShowBeam(SkillFx, "attack_shadow", caster, aim);
    ReturnToIdle(caster, false);
  }

  static void ShowBeam(Ref<Template> effect, std::string_view animation, const Player& caster, Vec3 aim) {
    const Ref<Object> beam = ShowTurned(effect, PositionOf(caster), AngleOf(aim), 1.5f);
    FigureOf(beam).Set(animation);
    ReturnAfter(beam, 2.4f);
  }
};
REGISTER(DragonEyeLaser);

}  // namespace kestrune
