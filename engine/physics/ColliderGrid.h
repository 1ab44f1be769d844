#pragma once

#include <box2d/b2_collision.h>

#include <algorithm>
#include <array>

namespace kestrune {

class Collider;

// Finds boxes by place. A small one is listed in the cell of its middle, so that moving it costs next to nothing; the
// few large ones have a list of their own. The grid repeats over the plane.
class ColliderGrid {
 public:
  struct Entry {
    Collider* collider;
    b2AABB bounds{};
    // Its neighbours, and the list that they are in.
    Entry *next = nullptr, *previous = nullptr, **list = nullptr;
  };

  // Adds an entry, or gives it its new place after a move.
  void Put(Entry& entry, const b2AABB& bounds);
  static void Remove(Entry& entry);

  // Calls back once with each collider whose box overlaps these bounds, in no order.
  template <class Call>
  void ForEachNear(const b2AABB& bounds, Call&& call) const {
    const auto visit = [&](const Entry* entry) {
      for (; entry; entry = entry->next)
        if (Overlap(entry->bounds, bounds)) call(*entry->collider);
    };
    visit(large);
    const int left = CellOf(bounds.lowerBound.x - LargestSmall / 2),
              bottom = CellOf(bounds.lowerBound.y - LargestSmall / 2);
    const int right = std::min(CellOf(bounds.upperBound.x + LargestSmall / 2), left + Side - 1);
    const int top = std::min(CellOf(bounds.upperBound.y + LargestSmall / 2), bottom + Side - 1);
    for (int row = bottom; row <= top; ++row)
      for (int column = left; column <= right; ++column) visit(cells[IndexOf(column, row)]);
  }

 private:
  static constexpr int Side = 64;
  static constexpr float CellSize = 2, LargestSmall = 1.5f;

  // Cells are counted from far away, because the conversion to int would round negative places up. NaN gives 0.
  static int CellOf(float place) {
    constexpr float Far = 1 << 16;
    return int(std::min(std::max(0.0f, place / CellSize + Far), 2 * Far));
  }
  static int IndexOf(int column, int row) { return row % Side * Side + column % Side; }
  static bool Overlap(const b2AABB& a, const b2AABB& b) {
    return (a.lowerBound.x <= b.upperBound.x) & (b.lowerBound.x <= a.upperBound.x) &
           (a.lowerBound.y <= b.upperBound.y) & (b.lowerBound.y <= a.upperBound.y);
  }

  std::array<Entry*, Side * Side> cells{};
  Entry* large = nullptr;
};

}  // namespace kestrune
