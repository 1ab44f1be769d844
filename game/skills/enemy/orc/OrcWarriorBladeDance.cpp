/*
 * Picks a landing point near the target, warns there for a second, pounces, and strikes from a key
 * of the skill_1 animation. The landing point is fixed before the warning, so the target can use
 * that second to get out of reach of Strike.
 */
#include "game/skills/enemy/Moves.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

// A warned jump next to the target, and a flurry of the blade.
class OrcWarriorBladeDance : public RoutineSkill {
  CONTENT(OrcWarriorBladeDance);

 public:
  FIELD(Ref<Template>, AreaFx);
  FIELD(Ref<Template>, AttackFx);
  FIELD(float, Range, 4);
  FIELD(float, DmgRate, 200);

  // The rate is a percentage: 200 becomes a factor of 2.
  double GetDamageRate() const { return DmgRate * 0.01; }

 private:
  Routine SkillRoutine(Player& caster) const override {
    if (!TargetOf(caster)) co_return ReturnToIdle(caster, false);
    const Vec3 point = NavPointOnRing(PositionOf(*caster.Target), 2.5f);
    caster.LookAtTargetPos(point);
    Borrowed warning = ShowEffect(AreaFx, point, 1.6f);
    Play(caster, "skill_ready");
    co_await Seconds{1};

    warning.Release();
    PlayNext(caster, "attack");
    // If the target is lost during the warning, the distance is measured to the landing point
    // instead.
    co_await PounceTo(caster, point, Distance(PositionOf(caster), caster.Target ? PositionOf(*caster.Target) : point));
    AttachEffect(AttackFx, caster);
    FaceTarget(caster);
    IdleAfter(*this, caster, PlayWithKeys(caster, "skill_1", [this, &caster] { Strike(caster); }));
    Speak(caster, Shouts::TakeThis);
  }

  void Strike(Player& caster) const {
    Player* target = TargetOf(caster);
    // The reach is checked at the moment of the blow. A target that stood still is about 2.5 units
    // away, inside the default Range of 4.
    if (!target || DistanceBetween(caster, *target) >= Range) return;
    Hit(*target, RollAttack(caster, GetDamageRate()), caster);
    PushAway(*target, PositionOf(caster), 0.2f, 1);
    Stun(*target, 0.3f);
  }
};
REGISTER(OrcWarriorBladeDance);

}  // namespace kestrune
