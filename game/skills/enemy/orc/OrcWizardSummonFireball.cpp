/*
 * Starts a warning around the caster whose callback, Burst, pushes units away and spawns five
 * fireballs; the routine itself sees to the speech, the poses and the explosion effect. From then
 * on each OrcWizardChasingFire circles and launches by itself.
 */
#include "game/skills/enemy/Moves.h"
#include "game/skills/enemy/orc/OrcWizardChasingFire.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

// A burst that clears the ground around the wizard, and five fireballs that leave one after another.
class OrcWizardSummonFireball : public RoutineSkill {
  CONTENT(OrcWizardSummonFireball);

 public:
  FIELD(float, DmgRate, 200);
  FIELD(float, ShootInterval, 0.5f);
  FIELD(Ref<Template>, AreaFx);
  FIELD(Ref<Template>, ExplosionFx);
  FIELD(Ref<Template>, Fireball);

  double GetDamageRate() const { return DmgRate * 0.01; }

 private:
  Routine SkillRoutine(Player& caster) const override {
    if (!TargetOf(caster)) co_return ReturnToIdle(caster, false);
    Speak(caster, Shouts::Burn);
    Play(caster, "skill_ready", true);
    WarnAroundCaster(AreaFx, caster, 1, [this, &caster] { Burst(caster); });
    co_await Seconds{0.5f};
    AttachEffect(ExplosionFx, caster, 2);
    ReturnToIdle(caster, false);
  }

  void Burst(Player& caster) const {
    const Vec3 center = PositionOf(caster);
    for (Player& unit : VictimsInCircle(caster, center, 3, Skip::Unpushable)) PushAway(unit, center, 0.5f, 4);
    // This is rolled once, so the five fireballs carry the same damage.
    const double damage = RollAttack(caster, GetDamageRate());
    for (int j = 0; j < 5; ++j) {
      // The angles are 90, 162, 234, 306 and 378 degrees, an even ring. SetTarget gets the same
      // angle, so the orbit goes on from about where the fireball was spawned.
      const float angle = 90 + 72 * float(j);
      OrcWizardChasingFire& fire = *Spawn<OrcWizardChasingFire>(Fireball, center + Vec3(0, 1) + AtAngle(angle) * 4);
      fire.SetTarget(caster, caster.Target, damage, angle);
      // With the default interval the fireballs leave 2.5, 3, 3.5, 4 and 4.5 seconds after the
      // burst.
      fire.ShootAfterTime(ShootInterval * float(j) + 2.5f);
    }
  }
};
REGISTER(OrcWizardSummonFireball);

}  // namespace kestrune
