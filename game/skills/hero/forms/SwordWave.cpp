/*
 * Plays a sped-up swing and spawns one projectile for each event key of the animation. The target
 * is remembered once at the start, so all waves of a cast go to the same unit, while the attack is
 * rolled anew for each wave.
 */
#include "game/battle/units/Projectile.h"
#include "game/skills/hero/HeroMove.h"
#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/PlayOut.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

// A wave at the target for each event key of a quick swing.
class SwordWave : public HeroMove {
  CONTENT(SwordWave);

 public:
  OPTIONAL_FIELD(Ref<Template>, AttackFx);
  FIELD(Ref<Template>, WaveProj);

 private:
  void GiveUp(Player& caster) const override { RetrySoon(*this, caster, 0.3f); }

  Routine SkillRoutine(Player& caster) const override {
    const SameUnit target = caster.Target;
    const Borrowed attackFx = AttachEffect(AttackFx, caster);
    const Ref<Skeleton> figure = caster.SkeletonAnim();
    // std::exchange sets the scale to 3 and yields the old one in a single step, so the guard
    // restores whatever speed the figure had before.
    const Finally quick([figure, speed = std::exchange(figure->TimeScale, 3)] {
      if (figure) figure->TimeScale = speed;
    });
    const auto shoot = [&](std::string_view) {
      Spawn<Projectile>(WaveProj, PositionOf(caster) + Vec3(0, 0.5f))
          ->SetTarget(target.Get(), RollAttack(caster), &caster);
    };
    co_await PlayOut(caster, "skill_2", shoot, [&] { ReturnToIdle(caster, false); });
  }
};
REGISTER(SwordWave);

}  // namespace kestrune
