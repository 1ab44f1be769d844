#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace kestrune {

// The file behind a NavMesh: packed, so that damage shows.
struct NavMeshFile {
  // Flags of a polygon: a closed one has none.
  static constexpr unsigned short Open = 1;
  // The polygons of gate number n have this area plus n.
  static constexpr int FirstGateArea = 3;

  std::vector<std::string> gates;
  // What dtNavMesh reads.
  std::string mesh;

  std::string Write() const;
  static std::optional<NavMeshFile> Read(std::string_view bytes);
};

}  // namespace kestrune
