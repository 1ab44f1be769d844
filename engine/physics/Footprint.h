#pragma once

#include <box2d/b2_collision.h>

#include <array>
#include <optional>

#include "engine/base/Vector.h"

namespace kestrune {

// What a shape covers in the world: the hull of its corners, rounded by a radius. One corner makes a circle, two make a
// capsule.
struct Footprint {
  static constexpr int MaxCorners = 16;

  int count = 0;
  float radius = 0;
  std::array<b2Vec2, MaxCorners> corners;

  static Footprint Circle(Vec2 center, float radius);
  static Footprint Box(Vec2 center, Vec2 size);

  b2AABB Bounds() const;
  bool Touches(const Footprint& other) const;
  // The part of its way, 0 to 1, after which a shape that has come here by `way` first touched the other.
  std::optional<float> FirstTouch(b2Vec2 way, const Footprint& other) const;
};

}  // namespace kestrune
