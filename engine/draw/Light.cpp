/*
 * Draws light as a stretched glow sprite or, for a shape with three corners or more, as a mesh: a
 * fan at full strength and a rim that fades to nothing. Bounds and Draw both turn the object's own
 * space into the world's, and both reach out by Radius.
 */
#include "engine/draw/Light.h"

#include <algorithm>

#include "engine/draw/Sprite.h"

namespace kestrune {

REGISTER(Light);

Rectangle Light::Bounds() const {
  Rectangle area;
  if (!Shape.empty()) area = {Shape.front(), Shape.front()};
  for (const Vec2 corner : Shape) {
    area.min = {std::min(area.min.x, corner.x), std::min(area.min.y, corner.y)};
    area.max = {std::max(area.max.x, corner.x), std::max(area.max.y, corner.y)};
  }
  // Widened before the transform, so the reach turns and scales with the object as it does in
  // Draw.
  return object->ToWorld().BoundsOf({area.min - Vec2{Radius, Radius}, area.max + Vec2{Radius, Radius}});
}

void Light::Draw(Painter& painter) {
  const Transform2& toWorld = object->ToWorld();
  if (Shape.size() < 3)
    return painter.Draw(Sprite::Glow(), toWorld, {{-Radius, -Radius}, {Radius, Radius}},
                        {.color = Color, .glow = true});

  // A fan from the middle, with a rim around it that fades outwards.
  static std::vector<Vertex> vertices;
  // Kept between calls to reuse their memory, and therefore cleared at each.
  static std::vector<std::uint16_t> triangles;
  vertices.clear();
  triangles.clear();
  Vec2 middle;
  for (const Vec2 corner : Shape) middle += corner / float(Shape.size());
  const auto add = [&](Vec2 place, float strength) {
    Vertex vertex;
    vertex.position = toWorld * place;
    vertex.uv = Sprite::White().uv.Center();
    vertex.page = Sprite::White().page;
    vertex.color = Color.WithAlpha(Color.a * strength).Packed();
    vertex.glow = 255;
    vertices.push_back(vertex);
  };
  // The way out from an edge, square to it, so that the rim is as wide at the sides of a long shape as at its ends.
  const auto outOf = [middle](Vec2 from, Vec2 to) {
    // Square to the edge, then flipped if it points to the middle, so the corners may run either
    // way round. From (0, 0) to (4, 0) with the middle at (2, 1) it is (0, -1).
    const Vec2 side = Vec2{to.y - from.y, from.x - to.x}.Normalized(), away = from - middle;
    return side.x * away.x + side.y * away.y < 0 ? side * -1 : side;
  };
  // The middle is vertex 0; corner i is 1 + 2i and its rim point 2 + 2i. The triangles below count
  // on this order.
  add(middle, 1);
  const std::size_t count = Shape.size();
  for (std::size_t i = 0; i < count; ++i) {
    const Vec2 before = Shape[(i + count - 1) % count], corner = Shape[i], after = Shape[(i + 1) % count];
    add(corner, 1);
    add(corner + (outOf(before, corner) + outOf(corner, after)).Normalized() * Radius, 0);
  }
  // Each edge gets one triangle of the fan and two for the rim. In a square the last edge joins
  // vertex 7 to vertex 1.
  for (std::size_t i = 0; i < count; ++i) {
    const auto here = std::uint16_t(1 + 2 * i), next = std::uint16_t(1 + 2 * ((i + 1) % count));
    triangles.insert(triangles.end(), {0, here, next, here, std::uint16_t(here + 1), std::uint16_t(next + 1), here,
                                       std::uint16_t(next + 1), next});
  }
  painter.DrawMesh(vertices, triangles);
}

}  // namespace kestrune
