#include "engine/ui/GridLayout.h"

#include <algorithm>

#include "engine/base/Numbers.h"

namespace kestrune {

REGISTER(GridLayout);

Vec2 GridLayout::Arrange() {
  const Vec2 room = Room();
  const Vec2 edges{padding.left + padding.right, padding.bottom + padding.top};
  const Vec2 inner = room - edges, step = cell + spacing;

  int count = 0;
  ForEachChild([&](Rect&) { ++count; }, keepsCells);
  const int fitting = step.x > 0 ? ToInt((inner.x + spacing.x + 0.01f) / step.x) : 1;
  const int across = std::max(columns > 0 ? columns : fitting, 1);
  const int rows = (count + across - 1) / across, filled = std::min(count, across);
  const Vec2 content{std::max(float(filled) * step.x - spacing.x, 0.0f),
                     std::max(float(rows) * step.y - spacing.y, 0.0f)};

  const Vec2 start{padding.left + (inner.x - content.x) * align.x, padding.top + (inner.y - content.y) * (1 - align.y)};
  int index = 0;
  ForEachChild(
      [&](Rect& child) {
        child.SetSize(cell);
        const int row = index / across, missing = alignsLastRow ? std::max(row * across + filled - count, 0) : 0;
        Place(child, start + Vec2{(float(index % across) + float(missing) * align.x) * step.x, float(row) * step.y},
              cell);
        ++index;
      },
      keepsCells);
  return content + edges;
}

}  // namespace kestrune
