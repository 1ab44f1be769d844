#include "game/skills/enemy/Moves.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

// A pounce next to the target, and a scratch at each key of the animation.
class SpiderKingScratch : public RoutineSkill {
  CONTENT(SpiderKingScratch);

 public:
  FIELD(Ref<Template>, AttackFx);

 private:
  Routine SkillRoutine(Player& caster) const override {
    constexpr int CaughtText = 105030;
    if (!TargetOf(caster)) co_return ReturnToIdle(caster, false);
    const Vec3 point = NavPointOnRing(PositionOf(*caster.Target), 2.5f);
    caster.LookAtTargetPos(point);
    Play(caster, "win");
    co_await PounceTo(caster, point, DistanceBetween(caster, *caster.Target));

    AttachEffect(AttackFx, caster);
    FaceTarget(caster);
    PlaySound("009_boss_skill");
    IdleAfter(*this, caster, PlayWithKeys(caster, "skill_1", [&caster] { Scratch(caster); }));
    Speak(caster, CaughtText);
  }

  static void Scratch(Player& caster) {
    Player* target = TargetOf(caster);
    if (!target || DistanceBetween(caster, *target) >= caster.AttackRange) return;
    Hit(*target, RollAttack(caster), caster);
    PushAway(*target, PositionOf(caster), 0.2f, 1);
  }
};
REGISTER(SpiderKingScratch);

}  // namespace kestrune
