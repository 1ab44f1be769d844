#include "engine/physics/ColliderSpace.h"

namespace kestrune {

ColliderSpace& ColliderSpace::Get() {
  static ColliderSpace& space = *new ColliderSpace;
  return space;
}

void ColliderSpace::Add(Collider& collider) {
  collider.tree = int(collider.Layer);
  collider.list = collider.Fast ? &fast : &slow[collider.tree];
  collider.listIndex = int(collider.list->size());
  collider.list->push_back(&collider);
  MarkStale(collider);
}

void ColliderSpace::Remove(Collider& collider) {
  std::vector<Collider*>& list = *collider.list;
  list[collider.listIndex] = list.back();
  list[collider.listIndex]->listIndex = collider.listIndex;
  list.pop_back();
  if (collider.proxy != Collider::NotInTree) trees[collider.tree].DestroyProxy(collider.proxy);
  if (collider.isStale) std::erase(stale, &collider);
  collider.list = nullptr;
  collider.proxy = Collider::NotInTree;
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
    b2DynamicTree& tree = trees[collider->tree];
    const b2Vec2 before = collider->footprint.corners[0];
    collider->RefreshFootprint();
    if (collider->proxy == Collider::NotInTree)
      collider->proxy = tree.CreateProxy(collider->footprint.Bounds(), collider);
    else
      tree.MoveProxy(collider->proxy, collider->footprint.Bounds(), collider->footprint.corners[0] - before);
  }
  stale.clear();
}

}  // namespace kestrune
