/*
 * Flies a boomerang that bounces off the edges of the view and then comes home. SetDir resets the
 * state, and Fly moves it and counts bounces until the limit switches it to MoveToPlayer for good.
 * Touches hurt and push on both legs.
 */
#include "game/skills/projectiles/ReflectBoomerangProjectile.h"

#include "engine/draw/Camera.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/kit/Victims.h"

namespace kestrune {

REGISTER(ReflectBoomerangProjectile);

void ReflectBoomerangProjectile::SetDir(Ref<Player> executor, Vec3 direction, double newDamage) {
  Executor = executor;
  damage = newDamage;
  moveDirection = direction;
  ReflectCount = 0;
  fadeOut = moveToPlayer = false;
  Animation->Set("idle", true);
}

void ReflectBoomerangProjectile::Fly() {
  if (moveToPlayer) return MoveToPlayer();
  MoveObject();
  // The count rises only on a bounce; at a limit of 3, the third one sends it home.
  if (ReflectDirection()) moveToPlayer = ++ReflectCount >= MaxReflectCount;
}

void ReflectBoomerangProjectile::MoveObject() {
  object->Translate(moveDirection * speed * Time::Delta());
}

void ReflectBoomerangProjectile::MoveToPlayer() {
  if (!Executor || Distance(object->WorldPosition(), PositionOf(*Executor)) <= 1) return ReturnToPool(object);
  // Worked out anew in each frame, so the boomerang follows an executor who moves.
  moveDirection = Direction(object->WorldPosition(), PositionOf(*Executor));
  MoveObject();
}

// Bounces only on its way out. Otherwise a boomerang that is still near the edge would use up all its bounces there.
bool ReflectBoomerangProjectile::ReflectDirection() {
  const Vec2 seen = Camera::OfWorld()->WorldToViewport(object->WorldPosition());
  const auto bounce = [this](float position, float& way) {
    // The sign of the way matters: at a threshold of 0.05, one at 0.03 flying left is turned, and
    // isn't turned back in the next frame though still inside the margin.
    const bool leaves = (position < edgeThreshold && way < 0) || (position > 1 - edgeThreshold && way > 0);
    if (leaves) way = -way;
    return leaves;
  };
  // Both axes are handled before the test, so a corner turns both and counts as one bounce.
  const bool atSide = bounce(seen.x, moveDirection.x), atEnd = bounce(seen.y, moveDirection.y);
  if (!atSide && !atEnd) return false;
  moveDirection = moveDirection.Normalized();
  return true;
}

void ReflectBoomerangProjectile::OnTriggerEnter(Collider& other) {
  Player* unit = TouchedUnit(other, Executor, Skip::Untouchable);
  if (!unit) return;
  Strike(*unit);
  Push(*unit, PositionOf(*Executor));
  if (!activeOnCollision) StartDotDamage(*unit);
}

}  // namespace kestrune
