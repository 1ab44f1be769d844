#include "engine/base/Random.h"
#include "game/skills/enemy/Moves.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

// A warned charge of one second through everything in its way.
class TrollDash : public RoutineSkill {
  CONTENT(TrollDash);

 public:
  OPTIONAL_FIELD(Ref<Template>, HitFx);
  FIELD(Ref<Template>, AttackFx);
  FIELD(Ref<Template>, AreaFx);

 private:
  Routine SkillRoutine(Player& caster) const override {
    constexpr std::array CryTexts{105032, 105029, 105033};
    if (!TargetOf(caster)) co_return ReturnToIdle(caster, false);
    Play(caster, "win", true);
    const Vec3 direction = WarnOfDash(AreaFx, caster, *caster.Target);
    co_await Seconds{2};

    Speak(caster, CryTexts.at(Random::Range(0, 3)));
    PlaySound("troll_skill");
    Play(caster, "skill_1");
    caster.LookAtTargetPos(PositionOf(caster) + direction);
    const Borrowed dust = AttachEffect(AttackFx, caster);
    co_await Dash(caster, direction, 1, HitFx);
    ReturnToIdle(caster, false);
  }
};
REGISTER(TrollDash);

}  // namespace kestrune
