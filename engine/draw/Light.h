#pragma once

#include <vector>

#include "engine/draw/Drawable.h"

namespace kestrune {

// Light that falls on what is drawn before it: a round spot, or a shape with soft edges.
class Light : public Drawable {
  CONTENT(Light);

 public:
  FIELD(struct Color, Color, 1, 0.9f, 0.7f, 0.5f);
  // The radius of a round spot, or how far the light reaches beyond a shape.
  FIELD(float, Radius, 2);
  // The corners of a convex shape, in the object's own space. Without them the light is a round spot.
  FIELD(std::vector<Vec2>, Shape);

  Rectangle Bounds() const override;
  void Draw(Painter& painter) override;
};

}  // namespace kestrune
