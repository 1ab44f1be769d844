#include "game/battle/units/Projectile.h"
#include "game/skills/enemy/Moves.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

// Four invincible leaps around the target, each ending in a shot.
class PingPongShot : public RoutineSkill {
  CONTENT(PingPongShot);

 public:
  FIELD(Ref<Template>, Proj);
  // Marks where a leap will end.
  FIELD(Ref<Template>, ShadowObj);

 private:
  Routine SkillRoutine(Player& caster) const override {
    Finally invincible = HoldFlag(caster, &Player::Invincible);
    PlayedAnimation shot;
    for (int leap = 0; leap < 4 && TargetOf(caster); ++leap) {
      const Vec3 landing = NavPointOnRing(PositionOf(*caster.Target), 8);
      caster.LookAtTargetPos(landing);
      const Ref<Object> shadow = ShowEffect(ShadowObj, landing, 0);
      Tween::Scale(shadow, 0.9f, 1).OnDone([shadow] { ReturnToPool(shadow); });
      co_await JumpTo(caster, landing, 6, 1);

      FaceTarget(caster);
      shot = PlayWithKeys(caster, "attack", [this, &caster] {
        Spawn<Projectile>(Proj, PositionOf(caster))->SetTarget(caster.Target, RollAttack(caster), &caster);
      });
      co_await Seconds{0.1f};
    }
    invincible.Release();
    // The idle animation would take the place of the last shot before its key.
    co_await shot;
    ReturnToIdle(caster, false);
  }
};
REGISTER(PingPongShot);

}  // namespace kestrune
