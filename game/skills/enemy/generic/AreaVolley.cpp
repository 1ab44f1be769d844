#include "game/skills/enemy/generic/AreaVolley.h"

#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"

namespace kestrune {

REGISTER(AreaVolley);

Routine AreaVolley::Volley(Player& caster, Rhythm rhythm) const {
  for (int i = 0; i < rhythm.count && caster.Target && !caster.IsDead(); ++i) {
    AttachEffect(AttackFx, caster);
    FaceTarget(caster);
    const PlayedAnimation swing = PlayWithKeys(caster, rhythm.animation, [this, &caster, i, rhythm] {
      if (!caster.Target) return;
      PlaySound("009_boss_skill2");
      const Vec3 target = PositionOf(*caster.Target);
      Throw(i == 0 ? target : NavPointOnRing(target, rhythm.spread), caster);
    });
    if (i + 1 == rhythm.count) co_return IdleAfter(*this, caster, swing);
    co_await Seconds{rhythm.interval};
  }
  ReturnToIdle(caster, false);
}

}  // namespace kestrune
