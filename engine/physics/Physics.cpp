/*
 * Answers queries by making a footprint, testing the colliders near it on the wanted layers and
 * returning the matches in serial order. The lists inside Hits go round: a destructor hands its
 * list back, and a later constructor takes it with its memory.
 */
#include "engine/physics/Physics.h"

#include <algorithm>

#include "engine/physics/ColliderSpace.h"

namespace kestrune {

namespace {
auto& IdleLists() {
  // Never destroyed, so that a Hits which dies late in the program can still return its list.
  static auto& lists = *new std::vector<std::vector<Ref<Collider>>>;
  return lists;
}
}  // namespace

Hits::Hits() {
  auto& idle = IdleLists();
  if (idle.empty()) return;
  list = std::move(idle.back());
  idle.pop_back();
}

Hits::~Hits() {
  // A list without memory, as after a move, is not worth keeping.
  if (list.capacity() == 0) return;
  list.clear();
  IdleLists().push_back(std::move(list));
}

Hits Physics::InCircle(Vec2 center, float radius, CollisionLayers layers) {
  return Find(Footprint::Circle(center, radius), layers);
}
Hits Physics::InBox(Vec2 center, Vec2 size, CollisionLayers layers) {
  return Find(Footprint::Box(center, size), layers);
}
Hits Physics::AtPoint(Vec2 point, CollisionLayers layers) {
  return Find(Footprint::Circle(point, 0), layers);
}

Hits Physics::Find(const Footprint& shape, CollisionLayers layers) {
  ColliderSpace& space = ColliderSpace::Get();
  space.Refresh();
  // Shared by all queries, so two threads must not ask at once.
  static std::vector<Collider*> found;
  found.clear();
  const b2AABB bounds = shape.Bounds();
  for (int layer = 0; layer < CollisionLayerCount; ++layer)
    if (layers.Contains(CollisionLayer(layer)))
      space.ForEachNear(bounds, layer, [&](Collider& near) {
        if (near.footprint.Touches(shape)) found.push_back(&near);
      });
  std::ranges::sort(found, {}, &Component::Serial);
  Hits hits;
  hits.list.assign(found.begin(), found.end());
  return hits;
}

}  // namespace kestrune
