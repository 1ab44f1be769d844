#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

// The kraken spins after its target for six seconds and batters everything around it.
class KrakenWheel : public RoutineSkill {
  CONTENT(KrakenWheel);

 public:
  FIELD(Ref<Template>, SkillMotion);
  FIELD(Ref<Template>, HitFx);

 private:
  Routine SkillRoutine(Player& caster) const override {
    constexpr int SpinText = 105035;
    if (!TargetOf(caster)) co_return ReturnToIdle(caster, false);
    Speak(caster, SpinText);
    const Borrowed windUp = AttachEffect(SkillMotion, caster), spin = AttachEffect(SkillMotion, caster);
    FigureOf(windUp.Get()).Set("skill_1_on");
    FigureOf(spin.Get()).Set("skill_1");
    ReturnAfter(windUp.Get(), Play(caster, "skill_1_on"));
    PlayNext(caster, "skill_1", true);

    for (float left = 6, tick = 0; left > 0; left -= Time::Delta()) {
      tick += Time::Delta();
      if (tick > 0.1f) {
        tick = 0;
        Batter(caster);
      }
      FaceTarget(caster);
      if (caster.Target && DistanceBetween(caster, *caster.Target) > 2)
        caster.StepTo(PositionOf(*caster.Target), caster.MoveSpeed * 0.8f);
      co_await NextFrame{};
      // A dead kraken stops, or its sinking body would still hurt.
      if (caster.IsDead()) co_return;
    }
    ReturnToIdle(caster, false);
  }

  void Batter(Player& caster) const {
    for (Player& unit : VictimsInCircle(caster, PositionOf(caster), 3, Skip::Unhurtable)) {
      ShowHit(HitFx, unit, 0.3f);
      PushAway(unit, PositionOf(caster), 0.2f, 2);
      Hit(unit, caster.MaxAtkPower, caster);
    }
  }
};
REGISTER(KrakenWheel);

}  // namespace kestrune
