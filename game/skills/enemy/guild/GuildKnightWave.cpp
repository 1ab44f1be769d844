#include "game/skills/enemy/Moves.h"
#include "game/skills/kit/Casting.h"

namespace kestrune {

// A warned shock wave along the ground, to the side on which the target stands.
class GuildKnightWave : public RoutineSkill {
  CONTENT(GuildKnightWave);

 public:
  FIELD(Ref<Template>, AreaFx);
  FIELD(Ref<Template>, AttackFx);

 private:
  Routine SkillRoutine(Player& caster) const override {
    constexpr int StandBackText = 105028, TakeThisText = 105029;
    if (!TargetOf(caster)) co_return ReturnToIdle(caster, false);
    Speak(caster, StandBackText);
    Play(caster, "win", true);
    co_await SmashSideways(*this, caster, AreaFx, AttackFx, TakeThisText);
  }
};
REGISTER(GuildKnightWave);

}  // namespace kestrune
