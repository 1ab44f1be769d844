#include "engine/draw/VirtualCamera.h"

#include <cmath>

#include "engine/physics/Collider.h"

namespace kestrune {

REGISTER(VirtualCamera);

namespace {

// The camera makes up two thirds of its delay in this time.
constexpr float FollowSeconds = 0.12f;
// To a place that is more than so many heights of the view away, the camera leaps: there is nothing to see on the way.
constexpr float FarAway = 3;

float Confine(float middle, float half, float min, float max) {
  return max - min <= 2 * half ? (min + max) / 2 : std::clamp(middle, min + half, max - half);
}

}  // namespace

void VirtualCamera::MoveOn(float seconds, float widthPerHeight) {
  const Vec3 place = object->WorldPosition();
  const Vec2 half{Size * widthPerHeight, Size};
  Vec2 middle = place;
  if (Follow) {
    const Vec2 target = Vec2(Follow->WorldPosition()) + Offset, slack{DeadZone.x * half.x, DeadZone.y * half.y};
    const Vec2 goal{std::clamp(middle.x, target.x - slack.x, target.x + slack.x),
                    std::clamp(middle.y, target.y - slack.y, target.y + slack.y)};
    const bool leaps = !hasFollowed || Distance(middle, goal) > FarAway * 2 * Size;
    middle = leaps ? target : Lerp(middle, goal, 1 - std::exp(-seconds / FollowSeconds));
    hasFollowed = true;
  }
  if (Confiner) {
    const Rectangle bounds = Confiner->Bounds();
    middle = {Confine(middle.x, half.x, bounds.min.x, bounds.max.x),
              Confine(middle.y, half.y, bounds.min.y, bounds.max.y)};
  }
  if (!(middle == Vec2(place))) object->SetWorldPosition({middle, place.z});
}

}  // namespace kestrune
