/*
 * Plays a summoned dragon's whole life as one routine: a second of wind-up, two strikes on the
 * same box, then a puff and the return to the pool.
 */
#include "game/skills/objects/ShockWaveDragon.h"

#include "game/skills/kit/Blows.h"
#include "game/skills/kit/Casting.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

REGISTER(ShockWaveDragon);

Routine ShockWaveDragon::Breathe(Ref<Player> executor, double damage) {
  // Read before the first wait, since the executor may be gone afterwards.
  const float range = executor->AttackRange;
  FigureOf(HangEffect(ShockWaveFx, object)).Set("skill_1");
  SkeletonAnim->Set("skill_1");
  SkeletonAnim->Queue("idle", true);
  co_await Seconds{1};

  const Vec3 center = object->WorldPosition() + Vec3(object->LocalScale().x < 0 ? -range : range, 1);
  ShakeCamera(5, 0.5f);
  // Two full hits, 0.15 s apart. If the executor vanishes the strikes stop, but the dragon still
  // leaves.
  for (int i = 0; i < 2 && executor; ++i) {
    for (Player& unit : VictimsInBox(*executor, center, {2 * range, 4.5f}, Skip::Unpushable)) {
      AttachEffect(HitFx, unit, 0.5f);
      Hit(unit, damage, executor);
    }
    co_await Seconds{0.15f};
  }
  co_await Seconds{0.6333f};
  ShowPuff(object->WorldPosition());
  ReturnToPool(object);
}

}  // namespace kestrune
