#include "engine/ui/LayoutGroup.h"

#include "engine/ui/LayoutElement.h"

namespace kestrune {

REGISTER(LayoutGroup);

LayoutGroup::LayoutGroup() {
  Rect& rect = Rect::Of(*object);
  rect.group = this;
  rect.Invalidate();
}

LayoutGroup::~LayoutGroup() {
  if (Rect* rect = object->GetRect()) rect->group = nullptr;
}

bool LayoutGroup::TakesPart(const Rect& child) {
  return !child.element || !child.element->IsFree();
}

Vec2 LayoutGroup::Room() const {
  return OwnRect().size;
}

Vec2 LayoutGroup::Measure(Rect& child) {
  child.SettleSelf();
  return child.size;
}

void LayoutGroup::Place(Rect& child, Vec2 fromLeft, Vec2 childSize) {
  const Rect& own = OwnRect();
  const Vec2 corner{-own.pivot.x * own.size.x + fromLeft.x, (1 - own.pivot.y) * own.size.y - fromLeft.y};
  const Vec2 place{corner.x + child.pivot.x * childSize.x, corner.y - (1 - child.pivot.y) * childSize.y};
  child.SetAnchoredPosition(place - child.AnchorPoint(&own));
}

}  // namespace kestrune
