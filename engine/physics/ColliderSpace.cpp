#include "engine/physics/ColliderSpace.h"

namespace kestrune {

ColliderSpace& ColliderSpace::Get() {
  static ColliderSpace& space = *new ColliderSpace;
  return space;
}

void ColliderSpace::Add(Collider& collider) {
  collider.grid = int(collider.Layer);
  collider.list = collider.Fast ? &fast : &slow[collider.grid];
  collider.listIndex = int(collider.list->size());
  collider.list->push_back(&collider);
  MarkStale(collider);
}

void ColliderSpace::Remove(Collider& collider) {
  std::vector<Collider*>& list = *collider.list;
  list[collider.listIndex] = list.back();
  list[collider.listIndex]->listIndex = collider.listIndex;
  list.pop_back();
  ColliderGrid::Remove(collider.gridEntry);
  if (collider.isStale) std::erase(stale, &collider);
  collider.list = nullptr;
  collider.isStale = false;
}

void ColliderSpace::MarkStale(Collider& collider) {
  if (collider.isStale) return;
  collider.isStale = true;
  stale.push_back(&collider);
}

void ColliderSpace::Refresh() {
  for (Collider* collider : stale) {
    collider->isStale = false;
    collider->RefreshFootprint();
    grids[collider->grid].Put(collider->gridEntry, collider->footprint.Bounds());
  }
  stale.clear();
}

}  // namespace kestrune
