#pragma once

#include "engine/physics/ColliderGrid.h"
#include "engine/physics/CollisionLayer.h"
#include "engine/physics/Footprint.h"
#include "engine/scene/Component.h"

namespace kestrune {

// A shape that follows its object. While it is shown and enabled, queries find it, and the components of its object
// hear by OnTriggerEnter, Stay and Exit what it touches; CollisionLayer.h says which kinds touch.
class Collider : public Component, private PlaceWatcher {
  CONTENT(Collider);

 public:
  FIELD(enum CollisionLayer, Layer, CollisionLayer::Area);
  FIELD(Vec2, Offset);
  // For what moves so far between two steps that it could leap over others: everything on its way is touched, in order.
  FIELD(bool, Fast, false);

  // Tells a fast collider that its object was put here and has touched nothing on its way.
  void Warp() { cameFrom.reset(); }
  // The box around it in the world, also while it is hidden.
  Rectangle Bounds();

  void OnShow() override;
  void OnHide() override;
  void OnEnabledChanged() override;

 protected:
  // Fills in the corners, in the object's own space and with the offset, and the radius, which is in world units. The
  // scale is how much the object is stretched along its own axes.
  virtual void Outline(Footprint& shape, Vec2 scale) const = 0;

 private:
  friend class ColliderSpace;
  friend class Physics;
  friend class Contacts;

  void OnPlaceChanged() override;
  void RefreshFootprint();

  // --- Kept by ColliderSpace while the collider is in it: the list and grid that hold it.
  std::vector<Collider*>* list = nullptr;
  int listIndex = 0, grid = 0;
  ColliderGrid::Entry gridEntry{.collider = this};
  bool isStale = false;
  Footprint footprint;
  // --- Kept by Contacts. Whether it has touched anything since it was shown: if not, there are no contacts to end.
  bool hasTouched = false;
  // For fast ones: where the last step left it, and below which parent.
  std::optional<Vec2> cameFrom;
  const Object* cameUnder = nullptr;
};

}  // namespace kestrune
