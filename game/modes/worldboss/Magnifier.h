#pragma once

#include "engine/draw/DrawScope.h"

namespace kestrune {

// Draws all below it larger, around the position of its object. Reach and hit boxes keep the true size.
class Magnifier : public DrawScope {
  CONTENT(Magnifier);

 public:
  FIELD(float, Factor, 1);
  // Moves the picture, in world units.
  FIELD(Vec2, Offset);

  void Apply(DrawState& state) const override;
};

}  // namespace kestrune
