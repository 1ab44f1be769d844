/*
 * Boom starts the tank's death animation and the poison, and sets IsDestroyed, by which
 * DestroyPoisonTank passes over it. The cloud is centred on where the executor stood at the smash,
 * not on the tank.
 */
#include "game/skills/enemy/smith/WaterTank.h"

#include "engine/tween/Tween.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Guards.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

REGISTER(WaterTank);

void WaterTank::Boom(Player& executor, double damage) {
  Animation->Set("dead");
  Animation->Queue("dead_idle", true);
  StartRoutine(PoisonRoutine(&executor, PositionOf(executor), damage));
  IsDestroyed = true;
}

Routine WaterTank::PoisonRoutine(Ref<Player> executor, Vec3 center, double damage) {
  constexpr float Duration = 5, Interval = 0.5f;
  co_await Seconds{0.2f};
  const Borrowed cloud = ShowEffect(PoisonBombEffect, center, 0);
  Tween::Scale(cloud.Get(), 1, 0.5f);
  co_await Seconds{0.5f};

  // Damage comes before the wait, so there are ten ticks, at 0, 0.5 and on to 4.5. They stop early
  // if the executor is gone, since the victims are sought from him.
  for (float elapsed = 0; elapsed < Duration && executor; elapsed += Interval) {
    for (Player& unit : VictimsInCircle(*executor, center, 10, Skip::Unhurtable)) {
      FollowEffect(PoisonEffect, unit);
      unit.IsPoisoned = true;
      unit.AddDamage(damage, 0, executor, false, false);
    }
    co_await Seconds{Interval};
  }
}

}  // namespace kestrune
