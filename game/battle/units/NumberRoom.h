#pragma once

#include <vector>

#include "engine/base/Vector.h"

namespace kestrune {

// Leads the numbers of a battle apart, so that each of them can be read and none hides the hero.
class NumberRoom {
 public:
  // Reserves room for a number that would cover the area for so many seconds. Returns how far aside that room is.
  Vec2 Aside(const Rectangle& area, float seconds);

 private:
  struct Place {
    Rectangle area;
    double until;
  };

  std::vector<Place> taken;
};

}  // namespace kestrune
