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
    if (!TargetOf(caster)) co_return ReturnToIdle(caster, false);
    Speak(caster, Shouts::StandBack);
    Play(caster, "win", true);
    co_await SmashSideways(*this, caster, AreaFx, AttackFx, Shouts::TakeThis);
  }
};
REGISTER(GuildKnightWave);

}  // namespace kestrune
