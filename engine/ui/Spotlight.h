#pragma once

#include <vector>

#include "engine/ui/Widget.h"

namespace kestrune {

// Cuts a hole into every Spotlight, around the rectangle of its object.
class SpotlightMark : public Component {
  CONTENT(SpotlightMark);

 public:
  FIELD(float, Margin, 12);
};

// Darkens its rectangle but for the marked widgets. Touches pass only there.
class Spotlight : public Widget {
  CONTENT(Spotlight);

 public:
  FIELD(struct Color, Color, 0, 0, 0, 0.42f);
  // How soft the edges of the holes are, from 0 to 1.
  FIELD(float, Smoothness, 0);

  Spotlight() { TakesTouches = true; }
  bool IsHit(Vec2 place) override;
  void Draw(Painter& painter) override;

 private:
  // In the space of this object.
  void FindHoles();
  float ShadeAt(Vec2 point, float softness) const;

  std::vector<Rectangle> holes;
  std::vector<float> columns, rows;
  std::vector<Vertex> vertices;
  std::vector<std::uint16_t> triangles;
};

}  // namespace kestrune
