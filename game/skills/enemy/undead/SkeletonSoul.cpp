/*
 * Plays the call at half speed and shows a warning that leads to Blast. Blast pushes away the
 * opponents within 3 of the caster and places the souls on a circle of radius 4 around him,
 * handing each the caster, his damage and its starting angle.
 */
#include "game/skills/enemy/Moves.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"
#include "game/skills/weapons/RotatingProjectile.h"

namespace kestrune {

// A blast throws the opponents back, and five souls begin to circle the caster.
class SkeletonSoul : public RoutineSkill {
  CONTENT(SkeletonSoul);

 public:
  FIELD(Ref<Template>, AreaFx);
  FIELD(Ref<Template>, ExplosionFx);
  FIELD(Ref<Template>, RotatingSoul);

 private:
  Routine SkillRoutine(Player& caster) const override {
    const Ref<Skeleton> figure = caster.SkeletonAnim();
    figure->TimeScale = 0.5f;
    // Restores the speed however the routine ends, even when it is broken off. The figure itself
    // may be gone by then.
    const Finally slowed([figure] {
      if (figure) figure->TimeScale = 1;
    });
    const PlayedAnimation call = Play(caster, "win");
    IdleAfter(*this, caster, call);
    PlaySound("028_skill");
    WarnAroundCaster(AreaFx, caster, 0.5f, [this, &caster] { Blast(caster); });
    co_await Seconds{0.5f};
    AttachEffect(ExplosionFx, caster, 2);
    // Without this wait the routine would end at half a second, and `slowed` would restore the
    // speed while the call was still playing.
    co_await call;
  }

  void Blast(Player& caster) const {
    const Vec3 center = PositionOf(caster);
    for (Player& unit : VictimsInCircle(caster, center, 3, Skip::Unpushable)) PushAway(unit, center, 0.5f, 9);
    for (int i = 0; i < 5; ++i) {
      // Five steps of 72 fill the circle: 90, 162, 234, 306 and 378. The soul is placed by the
      // same angle it is told to turn from.
      const float angle = 90 + 72 * float(i);
      const Ref<Object> soul = PlaceEffect(RotatingSoul->Make(BattleObject()), center + AtAngle(angle) * 4);
      soul->Get<RotatingProjectile>()->SetRotateExecutor(&caster, caster.MaxAtkPower, angle);
    }
  }
};
REGISTER(SkeletonSoul);

}  // namespace kestrune
