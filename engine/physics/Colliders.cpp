#include "engine/physics/Colliders.h"

#include <algorithm>

#include "engine/base/Log.h"

namespace kestrune {

REGISTER(CircleCollider);
REGISTER(BoxCollider);
REGISTER(CapsuleCollider);
REGISTER(PolygonCollider);

void CircleCollider::Outline(Footprint& shape, Vec2 scale) const {
  // In place: most colliders are circles, and a whole footprint is long to copy.
  shape.corners[0] = {Offset.x, Offset.y};
  shape.count = 1;
  shape.radius = Radius * std::max(scale.x, scale.y);
}

void BoxCollider::Outline(Footprint& shape, Vec2) const {
  shape = Footprint::Box(Offset, Size);
}

void CapsuleCollider::Outline(Footprint& shape, Vec2 scale) const {
  const Vec2 half{std::abs(Size.x) * scale.x / 2, std::abs(Size.y) * scale.y / 2};
  shape.radius = std::min(half.x, half.y);
  // One of the two is zero: the centres of the round ends lie on the longer axis.
  const float x = scale.x > 0 ? (half.x - shape.radius) / scale.x : 0;
  const float y = scale.y > 0 ? (half.y - shape.radius) / scale.y : 0;
  shape.corners[0] = {Offset.x - x, Offset.y - y};
  shape.corners[1] = {Offset.x + x, Offset.y + y};
  shape.count = 2;
}

void PolygonCollider::OnCreate() {
  if (Points.size() < 3 || Points.size() > Footprint::MaxCorners)
    Log::Error("{} has a polygon of {} points instead of 3 to {}", object->Path(), Points.size(),
               Footprint::MaxCorners);
}

void PolygonCollider::Outline(Footprint& shape, Vec2) const {
  shape = Footprint::Circle(Offset, 0);
  for (std::size_t i = 0; i < Points.size() && i < Footprint::MaxCorners; ++i) {
    shape.corners[i] = {Points[i].x + Offset.x, Points[i].y + Offset.y};
    shape.count = int(i) + 1;
  }
}

}  // namespace kestrune
