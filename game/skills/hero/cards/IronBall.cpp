/*
 * Drops a row of heavy balls onto the spot where the caster's opponents stand closest together,
 * while the camera pulls back and shakes. The spot is found once, before the first ball, and all
 * the balls take their targets from it.
 */
#include "game/app/CamController.h"
#include "game/app/Root.h"
#include "game/modes/worldboss/WorldBoss.h"
#include "game/skills/hero/CardSkill.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Density.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"
#include "game/skills/projectiles/IronBallProjectile.h"

namespace kestrune {

// Iron balls roll down the field: one through the thickest crowd, the others to its right and left.
class IronBall : public CardSkill {
  CONTENT(IronBall);

 public:
  FIELD(float, FindRadius);
  FIELD(Ref<Template>, Projectile);
  FIELD(int, Count, 3);

 private:
  // The same radius bounds the search around the caster and measures the crowding. With nobody in
  // range there is no densest spot, and the origin is used.
  Vec3 FindMostDensePosition(const Player& caster) const {
    return DensestPosition(VictimsInCircle(caster, PositionOf(caster), FindRadius, Skip::OwnSide), FindRadius)
        .value_or(Vec3());
  }

  Routine SkillRoutine(Player& caster) const override {
    constexpr float Rumble = 3;
    co_await NextFrame{};
    CamController& camera = *Root::Instance()->CamController;
    camera.ZoomOutFarther(1.3f);
    ShakeCamera(0.8f, Rumble);
    PlaySound("IronBall");
    const Vec3 crowd = FindMostDensePosition(caster);
    for (int i = 0; i < Count; ++i) {
      // Ball 0 gets an offset of 0, odd ones 5 and the other even ones -5, so three balls cover
      // three lanes. Any further ones share the two side lanes.
      const Vec3 target = crowd + Vec3(i == 0 ? 0 : i % 2 ? 5 : -5, 0);
      IronBallProjectile& ball = *Spawn<IronBallProjectile>(Projectile, target + Vec3(0, 30));
      ball.InitAccel();
      ball.SetDir(&caster, caster.MaxAtkPower * GetDamageRate(caster), target, 0);
      ball.SetKnockbackPower(0.2f, 3.5f);
    }
    // The fight with the world boss keeps the wide view.
    if (!WorldBoss::Instance()) camera.ZoomOutAfterTime(Rumble);
  }
};
REGISTER(IronBall);

}  // namespace kestrune
