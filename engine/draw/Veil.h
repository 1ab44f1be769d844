#pragma once

#include "engine/draw/Drawable.h"

namespace kestrune {

// Covers the whole screen, and gives it free again, in a wave of growing diamonds. On an object with a negative x scale
// the wave comes from the other side: mirrored before it is lifted, a veil opens in the direction in which it closed.
class Veil : public Drawable {
  CONTENT(Veil);

 public:
  // 0 is clear, 1 covered.
  FIELD(float, Factor, 0);
  FIELD(struct Color, Color, 0, 0, 0, 1);
  // The direction of the wave.
  FIELD(Vec2, Way, 1, 1);

  void Draw(Painter& painter) override;
};

}  // namespace kestrune
