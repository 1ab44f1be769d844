#pragma once

#include <string>
#include <vector>

#include "engine/base/Vector.h"

namespace kestrune {

// What a navigation mesh is made from, in world units. Polygons may bulge inwards and overlap.
struct NavShape {
  using Polygon = std::vector<Vec2>;
  // A way that can be closed while the game runs: a gate or a barricade. It should reach across the whole way.
  struct Gate {
    std::string name;
    Polygon polygon;
  };

  std::vector<Polygon> ground, obstacles;
  std::vector<Gate> gates;
  // How far the middle of a unit stays away from walls and obstacles.
  float margin = 0.3f;
};

// The bytes of a mesh file, which NavMesh loads from "navigation/<name>.mesh". Takes up to seconds for a large map, so
// it is done ahead, by the content build. Throws when there is no place to walk.
std::string BuildNavMesh(const NavShape& shape);

}  // namespace kestrune
