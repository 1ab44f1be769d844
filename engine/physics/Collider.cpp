#include "engine/physics/Collider.h"

#include "engine/physics/ColliderSpace.h"
#include "engine/physics/Contacts.h"

namespace kestrune {

REGISTER(Collider);

void Collider::OnShow() {
  if (!IsEnabled() || list) return;
  Warp();
  object->Watch(*this);
  ColliderSpace::Get().Add(*this);
}

void Collider::OnHide() {
  if (!list) return;
  object->Unwatch(*this);
  ColliderSpace::Get().Remove(*this);
  Contacts::Get().End(*this);
}

void Collider::OnEnabledChanged() {
  if (IsEnabled() && object->IsShownInTree())
    OnShow();
  else
    OnHide();
}

Rectangle Collider::Bounds() {
  RefreshFootprint();
  const b2AABB bounds = footprint.Bounds();
  return {{bounds.lowerBound.x, bounds.lowerBound.y}, {bounds.upperBound.x, bounds.upperBound.y}};
}

void Collider::OnPlaceChanged() {
  ColliderSpace::Get().MarkStale(*this);
}

void Collider::RefreshFootprint() {
  const Transform2& place = object->ToWorld();
  Outline(footprint, {Vec2{place.a, place.b}.Length(), Vec2{place.c, place.d}.Length()});
  for (int i = 0; i < footprint.count; ++i) {
    b2Vec2& corner = footprint.corners[i];
    const Vec2 moved = place * Vec2{corner.x, corner.y};
    corner = {moved.x, moved.y};
  }
}

}  // namespace kestrune
