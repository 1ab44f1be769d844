#include "game/skills/enemy/Moves.h"
#include "game/skills/kit/Casting.h"

namespace kestrune {

// A warned strike that splits the ground to the gorilla's left or right.
class GorillaCrash : public RoutineSkill {
  CONTENT(GorillaCrash);

 public:
  FIELD(Ref<Template>, AttackFx);
  FIELD(Ref<Template>, AreaFx);

 private:
  Routine SkillRoutine(Player& caster) const override {
    constexpr int SmashText = 105026;
    if (!TargetOf(caster)) co_return ReturnToIdle(caster, false);
    Play(caster, "lose", true);
    co_await SmashSideways(*this, caster, AreaFx, AttackFx, SmashText);
  }
};
REGISTER(GorillaCrash);

}  // namespace kestrune
