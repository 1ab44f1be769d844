#pragma once

#include <vector>

#include "engine/physics/Collider.h"

namespace kestrune {

class CircleCollider : public Collider {
  CONTENT(CircleCollider);

 public:
  FIELD(float, Radius, 0.5f);

 protected:
  void Outline(Footprint& shape, Vec2 scale) const override;
};

class BoxCollider : public Collider {
  CONTENT(BoxCollider);

 public:
  FIELD(Vec2, Size, 1, 1);

 protected:
  void Outline(Footprint& shape, Vec2 scale) const override;
};

// A box whose shorter sides are round.
class CapsuleCollider : public Collider {
  CONTENT(CapsuleCollider);

 public:
  FIELD(Vec2, Size, 1, 2);

 protected:
  void Outline(Footprint& shape, Vec2 scale) const override;
};

// Bulges inwards do not count: it covers the hull of its points.
class PolygonCollider : public Collider {
  CONTENT(PolygonCollider);

 public:
  FIELD(std::vector<Vec2>, Points);

  void OnCreate() override;

 protected:
  void Outline(Footprint& shape, Vec2 scale) const override;
};

}  // namespace kestrune
