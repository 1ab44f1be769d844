#pragma once

#include <array>
#include <vector>

#include "engine/physics/Collider.h"

namespace kestrune {

// Finds colliders by place. Moves are noted as they happen and looked at when the next question comes, so an answer
// always fits the present places.
class ColliderSpace {
 public:
  static ColliderSpace& Get();

  void Add(Collider& collider);
  void Remove(Collider& collider);
  void MarkStale(Collider& collider);
  // Brings the places of all that moved up to date. Everything below wants that done.
  void Refresh();

  // Calls back with each collider of a layer whose place is near the bounds, in no order.
  template <class Call>
  void ForEachNear(const b2AABB& bounds, int layer, Call&& call) const {
    grids[layer].ForEachNear(bounds, call);
  }
  // All colliders of a layer but the fast ones.
  const std::vector<Collider*>& Slow(int layer) const { return slow[layer]; }
  const std::vector<Collider*>& Fast() const { return fast; }
  bool IsFast(const Collider& collider) const { return collider.list == &fast; }

 private:
  std::array<ColliderGrid, CollisionLayerCount> grids;
  std::array<std::vector<Collider*>, CollisionLayerCount> slow;
  std::vector<Collider*> fast, stale;
};

}  // namespace kestrune
