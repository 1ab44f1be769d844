/*
 * Fixes the aim when the skill begins and throws at the animation's key named "1", so the bones
 * fly to the target's earlier position. Execute itself does not wait: the throw and the return to
 * idle both hang on the animation.
 */
#include "game/battle/units/Projectile.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

// A fan of bones toward where the target stood.
class ThrowSkeleton : public Skill {
  CONTENT(ThrowSkeleton);

 public:
  FIELD(Ref<Template>, ProjObj);
  FIELD(int, SkeletonCount, 5);

  void Execute(Player& caster) const override {
    if (!TargetOf(caster)) return RetrySoon(*this, caster, 0.5f);
    PlaySound("goblin_skill");
    Speak(caster, Shouts::TakeThis);
    const Vec3 aim = PositionOf(*caster.Target);
    IdleAfter(*this, caster, PlayWithKeys(caster, "skill_1", [this, &caster, aim] { Throw(caster, aim); }, "1"));
  }

 private:
  void Throw(Player& caster, Vec3 aim) const {
    // Centres the fan: five bones get -20, -10, 0, 10 and 20. An even count leans to one side, as
    // four get -20, -10, 0 and 10.
    const int middle = SkeletonCount / 2;
    for (int i = 0; i < SkeletonCount; ++i)
      Spawn<Projectile>(ProjObj, PositionOf(caster))
          ->SetDir(&caster, RollAttack(caster, 2), aim, float(i - middle) * 10);
  }
};
REGISTER(ThrowSkeleton);

}  // namespace kestrune
