#pragma once

#include <optional>
#include <vector>

#include "engine/base/Vector.h"

namespace kestrune {

// The shape of a section: a field with round corners in the water, and a road over it from bridge to bridge. Places
// are from its centre.
struct Island {
  // From one field to the next, and how much of that is land on either side.
  static constexpr float Gap = 9, Bank = 1.4f;
  static constexpr float BridgeHalfWidth = 2, RoadHalfWidth = 1.45f;

  Vec2 center, half;
  // The heights of the bridges on the left and on the right.
  std::optional<float> entry, exit;
  // Shifts the waves of the shore and the road, so that each island has its own curves.
  float phase = 0;

  // About how far a place lies inside the field; below 0 outside.
  float Depth(Vec2 place) const;
  float RoadAt(float x) const;
  // How far a place is from the middle of the road.
  float RoadGap(Vec2 place) const;

  // Outlines run counterclockwise.
  std::vector<Vec2> Field() const;
  std::vector<Vec2> Shore() const;
  std::vector<Vec2> Road() const;
};

// An oval that is not quite even.
std::vector<Vec2> Blob(Vec2 center, Vec2 half, float phase);

}  // namespace kestrune
