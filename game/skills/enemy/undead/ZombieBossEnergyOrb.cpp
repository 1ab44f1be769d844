/*
 * Waits 1.467 seconds into the animation, then hangs an orb above the caster and gives it the
 * target of that moment. If the target is gone by then, no orb is made, and the caster returns to
 * idle all the same.
 */
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/objects/EnergyOrb.h"

namespace kestrune {

// Raises an orb over the caster that goes on lasering its target.
class ZombieBossEnergyOrb : public RoutineSkill {
  CONTENT(ZombieBossEnergyOrb);

 public:
  FIELD(Ref<Template>, EnergyOrb);
  FIELD(Ref<Template>, MotionFx);

 private:
  Routine SkillRoutine(Player& caster) const override {
    Play(caster, "skill_2", true);
    AttachEffect(MotionFx, caster);
    co_await Seconds{1.467f};
    if (caster.Target) {
      const Ref<Object> orb = FollowEffect(EnergyOrb, caster, {0, 7});
      orb->SetLocalScale(0);
      // The word `class` names the type, which the field EnergyOrb hides here.
      orb->Get<class EnergyOrb>()->ActivateLaser(&caster, caster.Target);
    }
    ReturnToIdle(caster, false);
  }
};
REGISTER(ZombieBossEnergyOrb);

}  // namespace kestrune
