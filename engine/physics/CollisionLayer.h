#pragma once

#include "engine/scene/Enum.h"

namespace kestrune {

// What a collider is. Areas notice bodies: projectiles, pickups, triggers and zones are areas, whoever can be hit or
// picked out by a query is a body. Bounds only have a shape, for cameras.
ENUM(CollisionLayer, Area, Body, Bounds);
constexpr int CollisionLayerCount = 3;

// The one place that says which layers touch each other.
constexpr bool Meet(CollisionLayer a, CollisionLayer b) {
  return (a == CollisionLayer::Area && b == CollisionLayer::Body) ||
         (a == CollisionLayer::Body && b == CollisionLayer::Area);
}

// Several layers, for queries.
class CollisionLayers {
 public:
  constexpr CollisionLayers(CollisionLayer layer) : bits(1u << int(layer)) {}
  constexpr bool Contains(CollisionLayer layer) const { return bits >> int(layer) & 1; }
  constexpr friend CollisionLayers operator|(CollisionLayers a, CollisionLayers b) {
    return CollisionLayers(a.bits | b.bits);
  }

 private:
  constexpr explicit CollisionLayers(unsigned bits) : bits(bits) {}
  unsigned bits;
};

constexpr CollisionLayers operator|(CollisionLayer a, CollisionLayer b) {
  return CollisionLayers(a) | CollisionLayers(b);
}

}  // namespace kestrune
