/*
 * Moves figures in their parent's space: WalkTo turns the walker once, then takes a step each
 * frame until StepTowards reports arrival.
 */
#include "game/town/folk/Stroll.h"

#include <cmath>

#include "engine/scene/Routine.h"
#include "engine/scene/Time.h"

namespace kestrune {

bool StepTowards(Object& object, Vec2 goal, float speed) {
  constexpr float ArrivalDistance = 0.002f;
  const Vec3 position = MoveTowards(object.LocalPosition(), Vec3(goal), speed * Time::RealDelta());
  object.SetLocalPosition(position);
  return Distance(position, goal) <= ArrivalDistance;
}

void Face(Object& figure, bool right) {
  const Vec3 scale = figure.LocalScale();
  // Taking the absolute value first keeps the size and makes repeated calls harmless: -0.65 turned
  // to the right becomes 0.65, and stays so.
  figure.SetLocalScale({right ? std::abs(scale.x) : -std::abs(scale.x), scale.y, scale.z});
}

Vec2 PositionFor(const Object& walker, const Object& marker) {
  return walker.Parent()->ToWorld().Inverse() * Vec2(marker.WorldPosition());
}

Routine WalkTo(Ref<Object> walker, Vec2 goal, float speed) {
  Face(*walker, goal.x > walker->LocalPosition().x);
  // Waits before the first step, so a caller's loop yields even when the goal is already reached.
  do co_await NextFrame{};
  while (!StepTowards(*walker, goal, speed));
}

}  // namespace kestrune
