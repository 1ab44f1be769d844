#include "engine/base/Random.h"
#include "game/skills/enemy/Moves.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

// A warned, whirling dash of 0.8 s.
class ZombieKnightDash : public RoutineSkill {
  CONTENT(ZombieKnightDash);

 public:
  OPTIONAL_FIELD(Ref<Template>, HitFx);
  FIELD(Ref<Template>, AttackFx);
  FIELD(Ref<Template>, AreaFx);

 private:
  Routine SkillRoutine(Player& caster) const override {
    constexpr std::array CryTexts{105028, 105037, 105038};
    if (!TargetOf(caster)) co_return ReturnToIdle(caster, false);
    Play(caster, "idle", true);
    FaceTarget(caster);
    const Vec3 direction = WarnOfDash(AreaFx, caster, *caster.Target);
    co_await Seconds{2};

    Speak(caster, CryTexts.at(Random::Range(0, 3)));
    PlaySound("troll_skill");
    Play(caster, "skill_2", true);
    caster.LookAtTargetPos(PositionOf(caster) + direction);
    const Borrowed whirl = AttachEffect(AttackFx, caster);
    co_await Dash(caster, direction, 0.8f, HitFx);
    ReturnToIdle(caster, false);
  }
};
REGISTER(ZombieKnightDash);

}  // namespace kestrune
