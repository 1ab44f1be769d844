#pragma once

#include <recastnavigation/DetourNavMeshQuery.h>

#include "engine/base/Vector.h"
#include "engine/navigation/NavMeshFile.h"

// Detour works in three dimensions with y up: our plane is its x and z.

namespace kestrune {

struct DetourPoint {
  float values[3];

  DetourPoint(Vec2 place = {}) : values{place.x, 0, place.y} {}
  operator const float*() const { return values; }
  operator float*() { return values; }
  operator Vec2() const { return {values[0], values[2]}; }
};

inline Vec2 FromDetour(const float* point) {
  return {point[0], point[2]};
}

// Lets agents through whatever is open.
inline const dtQueryFilter& OpenWays() {
  static const dtQueryFilter filter = [] {
    dtQueryFilter open;
    open.setIncludeFlags(NavMeshFile::Open);
    return open;
  }();
  return filter;
}

struct MeshPlace {
  dtPolyRef polygon = 0;
  Vec2 point;
};

// No polygon when the mesh is farther away than the distance.
inline MeshPlace FindOnMesh(const dtNavMeshQuery& query, Vec2 place, float distance) {
  const float reach[] = {distance, 10, distance};
  MeshPlace found;
  DetourPoint nearest;
  query.findNearestPoly(DetourPoint(place), reach, &OpenWays(), &found.polygon, nearest);
  found.point = nearest;
  if (found.polygon && Distance(place, found.point) > distance) found.polygon = 0;
  return found;
}

}  // namespace kestrune
