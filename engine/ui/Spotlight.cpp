#include "engine/ui/Spotlight.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/World.h"

namespace kestrune {

REGISTER(SpotlightMark);
REGISTER(Spotlight);

namespace {

constexpr float Rounding = 24, SoftestEdge = 160;
constexpr int EdgeSteps = 8;
// More would need more corners than a mesh may have.
constexpr std::size_t MostHoles = 12;

}  // namespace

void Spotlight::FindHoles() {
  holes.clear();
  const Transform2 toOwn = object->ToWorld().Inverse();
  World::Get().ForEach<SpotlightMark>([&](SpotlightMark& mark) {
    if (!mark.object->GetRect() || holes.size() == MostHoles) return;
    const Rectangle area = toOwn.BoundsOf(mark.object->GetRect()->WorldArea());
    const Vec2 margin{mark.Margin, mark.Margin};
    holes.push_back({area.min - margin, area.max + margin});
  });
}

bool Spotlight::IsHit(Vec2 place) {
  FindHoles();
  const Vec2 point = object->ToWorld().Inverse() * place;
  return Widget::IsHit(place) &&
         std::ranges::none_of(holes, [point](const Rectangle& hole) { return hole.Contains(point); });
}

// 0 inside the holes, 1 away from them.
float Spotlight::ShadeAt(Vec2 point, float softness) const {
  float shade = 1;
  for (const Rectangle& hole : holes) {
    const Vec2 half = hole.Size() / 2, from = point - hole.Center();
    const float round = std::min({Rounding, half.x, half.y});
    const Vec2 beyond{std::abs(from.x) - half.x + round, std::abs(from.y) - half.y + round};
    const float distance = Vec2{std::max(beyond.x, 0.0f), std::max(beyond.y, 0.0f)}.Length() +
                           std::min(std::max(beyond.x, beyond.y), 0.0f);
    shade = std::min(shade, std::clamp((distance - round) / softness, 0.0f, 1.0f));
  }
  return shade;
}

// A grid with narrow cells along the edges of the holes, whose corners know how dark they are.
void Spotlight::Draw(Painter& painter) {
  FindHoles();
  const Rectangle area = object->GetRect()->Area();
  const float softness = 2 + SoftestEdge * std::clamp(Smoothness, 0.0f, 1.0f);
  columns = {area.min.x, area.max.x};
  rows = {area.min.y, area.max.y};
  for (const Rectangle& hole : holes)
    for (int i = 0; i <= EdgeSteps; ++i) {
      const float step = std::lerp(-Rounding, softness, float(i) / EdgeSteps);
      columns.insert(columns.end(), {hole.min.x - step, hole.max.x + step});
      rows.insert(rows.end(), {hole.min.y - step, hole.max.y + step});
    }
  std::erase_if(columns, [&](float x) { return x < area.min.x || x > area.max.x; });
  std::erase_if(rows, [&](float y) { return y < area.min.y || y > area.max.y; });
  std::ranges::sort(columns);
  std::ranges::sort(rows);

  const Sprite& white = Sprite::White();
  vertices.clear();
  triangles.clear();
  for (const float y : rows)
    for (const float x : columns) {
      Vertex vertex;
      vertex.position = object->ToWorld() * Vec2{x, y};
      vertex.uv = white.uv.Center();
      vertex.page = white.page;
      vertex.color = Color.WithAlpha(Color.a * ShadeAt({x, y}, softness)).Packed();
      vertices.push_back(vertex);
    }
  const auto width = std::uint16_t(columns.size());
  for (std::uint16_t row = 0; row + 1u < rows.size(); ++row)
    for (std::uint16_t column = 0; column + 1u < width; ++column) {
      const auto corner = std::uint16_t(row * width + column), above = std::uint16_t(corner + width);
      triangles.insert(triangles.end(), {corner, std::uint16_t(corner + 1), above, above, std::uint16_t(corner + 1),
                                         std::uint16_t(above + 1)});
    }
  painter.DrawMesh(vertices, triangles);
}

}  // namespace kestrune
