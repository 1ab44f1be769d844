/*
 * Gives a rolling projectile its growing speed and its shove.
 */
#include "game/skills/projectiles/IronBallProjectile.h"

#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

REGISTER(IronBallProjectile);

void IronBallProjectile::DoNormalMove() {
  // Gains 1 per second: at a speed of 5, the ball does 7 after 2 s. InitAccel starts it afresh.
  accel += Time::Delta();
  object->Translate({(speed + accel) * Time::Delta(), 0});
}

void IronBallProjectile::OnTriggerStay(Collider& other) {
  if (Player* unit = TouchedUnit(other, Executor, Skip::Untouchable | Skip::Bosses)) Push(*unit, PositionOf(*Executor));
}

}  // namespace kestrune
