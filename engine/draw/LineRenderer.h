#pragma once

#include <vector>

#include "engine/draw/Drawable.h"

namespace kestrune {

// A line through points, for beams, ropes and paths.
class LineRenderer : public Drawable {
  CONTENT(LineRenderer);

 public:
  // In the object's own space or, with InWorld, in the world.
  FIELD(std::vector<Vec2>, Points);
  FIELD(bool, InWorld, false);
  FIELD(float, Width, 0.1f);
  FIELD(struct Color, Color);
  // Soft: brightest along the middle. Glow: adds light in place of covering.
  FIELD(bool, Soft, false);
  FIELD(bool, Glow, false);

  Rectangle Bounds() const override;
  void Draw(Painter& painter) override;
};

}  // namespace kestrune
