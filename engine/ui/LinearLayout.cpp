#include "engine/ui/LinearLayout.h"

#include <algorithm>

#include "engine/ui/LayoutElement.h"

namespace kestrune {

REGISTER(LinearLayout);
REGISTER(RowLayout);
REGISTER(ColumnLayout);

// Gives a child the size it wants, or the room across, and does its own layout.
Vec2 LinearLayout::SizeOf(Rect& child, float room) {
  Vec2 size = Measure(child);
  if (const LayoutElement* element = ElementOf(child))
    for (float Vec2::* const axis : {&Vec2::x, &Vec2::y}) {
      // Its present size includes the free room that it got last time. Measured with that, it could never shrink.
      if (axis == Along() && element->Flexible().*axis > 0) size.*axis = 0;
      if (element->Preferred().*axis >= 0) size.*axis = element->Preferred().*axis;
      size.*axis = std::max(size.*axis, element->Min().*axis);
    }
  if (stretch) size.*Across() = room;
  child.SetSize(size);
  return Measure(child);
}

Vec2 LinearLayout::Arrange() {
  float Vec2::* const along = Along();
  float Vec2::* const across = Across();
  const Vec2 room = Room();
  const Vec2 edges{padding.left + padding.right, padding.bottom + padding.top};
  const Vec2 inner = room - edges;

  int count = 0;
  float shares = 0;
  Vec2 content;
  ForEachChild([&](Rect& child) {
    const Vec2 size = SizeOf(child, inner.*across);
    ++count;
    content.*along += size.*along;
    content.*across = std::max(content.*across, size.*across);
    if (const LayoutElement* element = ElementOf(child)) shares += std::max(element->Flexible().*along, 0.0f);
  });
  content.*along += spacing * float(std::max(count - 1, 0));

  const float left = inner.*along - content.*along;
  const bool fills = shares > 0 && left > 0;
  // Which share of the free room lies to the left of the children, and which above them.
  const Vec2 share{align.x, 1 - align.y};
  float at = fills ? 0 : left * share.*along;
  ForEachChild([&](Rect& child) {
    Vec2 size = Measure(child);
    if (const LayoutElement* element = ElementOf(child); fills && element && element->Flexible().*along > 0) {
      size.*along += left * element->Flexible().*along / shares;
      child.SetSize(size);
      size = Measure(child);
      content.*across = std::max(content.*across, size.*across);
    }
    Vec2 place;
    place.*along = at;
    place.*across = (inner.*across - size.*across) * share.*across;
    Place(child, place + Vec2{padding.left, padding.top}, size);
    at += size.*along + spacing;
  });
  return content + edges;
}

}  // namespace kestrune
