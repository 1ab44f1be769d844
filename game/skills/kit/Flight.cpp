#include "game/skills/kit/Flight.h"

#include "game/battle/units/Projectile.h"

namespace kestrune {

float StepToward(Object& moved, Vec3 goal, float speed) {
  const Vec3 position = MoveTowards(moved.WorldPosition(), goal, speed * Time::Delta());
  moved.SetWorldPosition(position);
  return Distance(position, goal);
}

Routine FlyInArc(Object* thrown, Vec3 goal) {
  constexpr float Duration = 0.6f, Height = 8;
  const Vec3 start = thrown->WorldPosition();
  for (float elapsed = 0; elapsed < Duration;) {
    elapsed += Time::Delta();
    thrown->SetWorldPosition(Projectile::CalculateBezierPoint(elapsed / Duration, start, goal, Height));
    co_await NextFrame{};
  }
}

void MirrorToward(Object& mirrored, Vec3 position) {
  mirrored.SetLocalScale({position.x > mirrored.WorldPosition().x ? 1.0f : -1.0f, 1, 1});
}

}  // namespace kestrune
