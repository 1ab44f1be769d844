#include "engine/ui/Rect.h"

#include <algorithm>

#include "engine/ui/ContentFit.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/LayoutSystem.h"

namespace kestrune {

REGISTER(Rect);

Rect::Rect() : at(object->localPosition) {
  object->rect = this;
  object->MarkMoved();
}

Rect::~Rect() {
  object->rect = nullptr;
}

Rect& Rect::Of(Object& object) {
  if (!object.rect) object.Add<Rect>();
  return *object.rect;
}

// --- From the parent's size to the own

Rect* Rect::Outer() const {
  Rect* outer = object->parent ? object->parent->rect : nullptr;
  if (outer) outer->Know();
  return outer;
}

// How much of the parent's size it takes over. Nothing inside a layout, which decides about sizes itself.
Vec2 Rect::Share(const Rect* outer) const {
  return !outer || (outer->group && LayoutGroup::TakesPart(*this)) ? Vec2{} : Vec2(anchor.max) - anchor.min;
}

// Where the pivot lies at position 0, in the parent's space.
Vec2 Rect::AnchorPoint(const Rect* outer) const {
  if (!outer) return {};
  const Vec2 share = Share(outer);
  return {(anchor.min.x + share.x * pivot.x - outer->pivot.x) * outer->size.x,
          (anchor.min.y + share.y * pivot.y - outer->pivot.y) * outer->size.y};
}

Vec2 Rect::SizeFromOuter(const Rect* outer) const {
  const Vec2 share = Share(outer);
  return outer ? Vec2{share.x * outer->size.x, share.y * outer->size.y} : Vec2{};
}

void Rect::Follow() {
  known = true;
  const Rect* const outer = Outer();
  const Vec2 place = AnchorPoint(outer) + at;
  if (Vec3& now = object->localPosition; place.x != now.x || place.y != now.y) {
    now = {place, now.z};
    object->MarkMoved();
  }
  const Vec2 newSize = ownSize + SizeFromOuter(outer);
  if (newSize.x == size.x && newSize.y == size.y) return;
  size = newSize;
  if (OnResized.HasSubscribers()) LayoutSystem::AddResized(*this);
  for (const Object* child : object->children)
    if (child->rect && child->rect->known) child->rect->Follow();
  Invalidate();
  if (outer && object->ownShown) object->parent->rect->Invalidate();
}

void Rect::Know() {
  if (!known) Follow();
}

// --- Layout

// Marks the layout as outdated. Whatever lies below counts as moved, so that every look at it comes back here.
void Rect::Invalidate() {
  if (outdated || (!group && !fit)) return;
  outdated = true;
  object->MarkMoved();
  if (object->shownInTree) LayoutSystem::Add(*this);
  if (Rect* outer = object->parent ? object->parent->rect : nullptr; fit && outer && object->ownShown)
    outer->Invalidate();
}

void Rect::OnShow() {
  if (outdated) LayoutSystem::Add(*this);
}

void Rect::Settle() {
  // What has not moved since somebody asked for its place is up to date.
  if (!object->moved) return;
  for (const Object* above = object->parent; above; above = above->parent)
    if (above->rect) {
      above->rect->Settle();
      break;
    }
  SettleSelf();
}

void Rect::SettleSelf() {
  Know();
  if (outdated) Arrange();
}

void Rect::Arrange() {
  Know();
  if (fit && fit->IsEnabled())
    fit->Apply(*this);
  else if (group)
    group->Arrange();
  outdated = false;
}

void Rect::LayOut() {
  Invalidate();
  Settle();
}

// --- Reading and writing

Vec2 Rect::Size() {
  Settle();
  return size;
}

void Rect::SetSize(Vec2 newSize) {
  ownSize = newSize - SizeFromOuter(Outer());
  Follow();
}

void Rect::SetOwnSize(Vec2 newSize) {
  ownSize = newSize;
  Follow();
}

Vec2 Rect::AnchoredPosition() {
  Settle();
  return at;
}

void Rect::SetAnchoredPosition(Vec2 position) {
  at = position;
  Follow();
}

void Rect::SetAnchor(Anchor newAnchor) {
  anchor = newAnchor;
  Follow();
}

void Rect::SetPivot(Spot newPivot) {
  pivot = newPivot;
  Follow();
  // The children's places are measured from the pivot.
  for (const Object* child : object->children)
    if (child->rect && child->rect->known) child->rect->Follow();
}

// The object has been given another local position.
void Rect::OnPlaced() {
  at = Vec2(object->localPosition) - AnchorPoint(Outer());
}

Rectangle Rect::Area() {
  const Vec2 now = Size();
  const Vec2 low{-pivot.x * now.x, -pivot.y * now.y};
  return {low, low + now};
}

Rectangle Rect::WorldArea() {
  return object->ToWorld().BoundsOf(Area());
}

bool Rect::Contains(Vec2 worldPoint) {
  const Transform2& toWorld = object->ToWorld();
  if (toWorld.a * toWorld.d == toWorld.b * toWorld.c) return false;
  return Area().Contains(toWorld.Inverse() * worldPoint);
}

}  // namespace kestrune
