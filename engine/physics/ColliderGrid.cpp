#include "engine/physics/ColliderGrid.h"

#include <utility>

namespace kestrune {

void ColliderGrid::Put(Entry& entry, const b2AABB& bounds) {
  entry.bounds = bounds;
  const b2Vec2 size = bounds.upperBound - bounds.lowerBound, middle = bounds.GetCenter();
  const bool isSmall = size.x < LargestSmall && size.y < LargestSmall;
  Entry** const list = isSmall ? &cells[IndexOf(CellOf(middle.x), CellOf(middle.y))] : &large;
  if (list == entry.list) return;
  Remove(entry);
  entry.list = list;
  entry.previous = nullptr;
  entry.next = std::exchange(*list, &entry);
  if (entry.next) entry.next->previous = &entry;
}

void ColliderGrid::Remove(Entry& entry) {
  if (!entry.list) return;
  (entry.previous ? entry.previous->next : *entry.list) = entry.next;
  if (entry.next) entry.next->previous = entry.previous;
  entry.list = nullptr;
}

}  // namespace kestrune
