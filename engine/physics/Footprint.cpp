/*
 * Describes shapes as a few corners with a radius around them and answers whether and when two of
 * them touch. Corners are already in world coordinates, so the Box2D queries get identity
 * transforms. Touches looks at shapes where they stand, while FirstTouch looks back along the way
 * that one of them has come.
 */
#include "engine/physics/Footprint.h"

#include <box2d/b2_distance.h>
#include <box2d/b2_time_of_impact.h>

#include <cmath>

namespace kestrune {

Footprint Footprint::Circle(Vec2 center, float radius) {
  Footprint circle;
  circle.corners[0] = {center.x, center.y};
  circle.count = 1;
  circle.radius = radius;
  return circle;
}

Footprint Footprint::Box(Vec2 center, Vec2 size) {
  // A negative size gives the same box as a positive one, and the corners keep their turning
  // direction.
  const float x = std::abs(size.x) / 2, y = std::abs(size.y) / 2;
  Footprint box;
  box.corners[0] = {center.x - x, center.y - y};
  box.corners[1] = {center.x + x, center.y - y};
  box.corners[2] = {center.x + x, center.y + y};
  box.corners[3] = {center.x - x, center.y + y};
  box.count = 4;
  return box;
}

b2AABB Footprint::Bounds() const {
  // Needs at least one corner, as the box grows from the first.
  b2AABB bounds{corners[0], corners[0]};
  for (int i = 1; i < count; ++i) {
    bounds.lowerBound = b2Min(bounds.lowerBound, corners[i]);
    bounds.upperBound = b2Max(bounds.upperBound, corners[i]);
  }
  const b2Vec2 rim(radius, radius);
  bounds.lowerBound -= rim;
  bounds.upperBound += rim;
  return bounds;
}

bool Footprint::Touches(const Footprint& other) const {
  if (count == 1 && other.count == 1) {
    const float reach = radius + other.radius;
    // Squares spare the root: radii 1 and 2 at a distance of 3 give 9 <= 9, which touches.
    return b2DistanceSquared(corners[0], other.corners[0]) <= reach * reach;
  }
  b2DistanceInput input;
  input.proxyA.Set(corners.data(), count, radius);
  input.proxyB.Set(other.corners.data(), other.count, other.radius);
  input.transformA.SetIdentity();
  input.transformB.SetIdentity();
  input.useRadii = true;
  b2SimplexCache cache;
  // Box2D reads the count first; zero tells it that there is no earlier result to start from.
  cache.count = 0;
  b2DistanceOutput output;
  b2Distance(&output, &cache, &input);
  return output.distance < 10 * b2_epsilon;
}

std::optional<float> Footprint::FirstTouch(b2Vec2 way, const Footprint& other) const {
  b2TOIInput input;
  input.proxyA.Set(corners.data(), count, radius);
  input.proxyB.Set(other.corners.data(), other.count, other.radius);
  input.sweepB.localCenter.SetZero();
  input.sweepB.c0.SetZero();
  input.sweepB.c.SetZero();
  input.sweepB.a0 = input.sweepB.a = input.sweepB.alpha0 = 0;
  input.sweepA = input.sweepB;
  // The corners stand at the end of the way, so the sweep runs from -way to zero. After a way of
  // 10, a result of 0.3 means a touch at 7 before the end.
  input.sweepA.c0 = -way;
  input.tMax = 1;
  b2TOIOutput output;
  b2TimeOfImpact(&output, &input);
  if (output.state == b2TOIOutput::e_separated) return std::nullopt;
  return output.state == b2TOIOutput::e_overlapped ? 0 : output.t;
}

}  // namespace kestrune
