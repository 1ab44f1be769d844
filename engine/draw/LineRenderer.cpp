/*
 * Turns the points into a ribbon of one width and colour. With InWorld, Bounds and Draw both leave
 * the object's transform out.
 */
#include "engine/draw/LineRenderer.h"

#include <algorithm>

namespace kestrune {

REGISTER(LineRenderer);

Rectangle LineRenderer::Bounds() const {
  // Without points the corners are swapped, min above max, so the rectangle holds no place at all.
  if (Points.empty()) return {{1, 1}, {-1, -1}};
  Rectangle area{Points.front(), Points.front()};
  for (const Vec2 point : Points) {
    area.min = {std::min(area.min.x, point.x), std::min(area.min.y, point.y)};
    area.max = {std::max(area.max.x, point.x), std::max(area.max.y, point.y)};
  }
  area.min = area.min - Vec2{Width, Width};
  area.max = area.max + Vec2{Width, Width};
  return InWorld ? area : object->ToWorld().BoundsOf(area);
}

void LineRenderer::Draw(Painter& painter) {
  static std::vector<Painter::RibbonPoint> line;
  line.clear();
  // The points are moved into the world one by one, so the width must be scaled separately.
  const float width = InWorld ? Width : Width * object->ToWorld().Scale();
  for (const Vec2 point : Points) line.push_back({InWorld ? point : object->ToWorld() * point, width, Color});
  painter.DrawRibbon(line, Soft, Glow);
}

}  // namespace kestrune
