#pragma once

#include <vector>

#include "engine/draw/Vertex.h"
#include "engine/scene/Component.h"

namespace kestrune {

class Painter;

// After-images behind the Skeleton on the same object, while it is enabled.
class GhostTrail : public Component {
  CONTENT(GhostTrail);

 public:
  FIELD(float, Interval, 0.05f);
  FIELD(int, MaxCount, 10);
  // Mixed into the ghosts by its alpha; their own alpha starts at Strength and runs out.
  FIELD(struct Color, Color, 0.6f, 0.8f, 1, 0.6f);
  FIELD(float, Strength, 0.5f);

  void OnCreate() override;
  void OnHide() override;
  void OnEnabledChanged() override;

 private:
  friend class Skeleton;
  // Draws the after-images. After each Interval it also keeps the present figure as a new one.
  void Follow(Painter& painter, const std::vector<Vertex>& vertices, const std::vector<std::uint16_t>& triangles);

  struct Ghost {
    double born = -1e9;
    std::vector<Vertex> vertices;
    std::vector<std::uint16_t> triangles;
  };
  std::vector<Ghost> ghosts;
  std::size_t next = 0;
  double lastBorn = -1e9;
};

}  // namespace kestrune
