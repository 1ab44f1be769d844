#pragma once

#include "engine/draw/Drawable.h"

namespace kestrune {

// An aid for authors: shows the upper half of a fan-shaped area, in a square of 128 interface units with its tip in the
// lower left corner.
class ProjTest : public Drawable {
  CONTENT(ProjTest);

 public:
  FIELD(float, radius, 100);
  // Of the whole fan, in degrees.
  FIELD(float, angle, 90);

  void Draw(Painter& painter) override;
};

}  // namespace kestrune
