#include <gtest/gtest.h>

#include <array>

#include "engine/draw/Painter.h"

namespace kestrune {
namespace {

float AreaOf(const Painter& painter) {
  float area = 0;
  const auto& corners = painter.Triangles();
  for (std::size_t i = 0; i < corners.size(); i += 3) {
    const Vec2 a = painter.Vertices()[corners[i]].position;
    const Vec2 b = painter.Vertices()[corners[i + 1]].position - a, c = painter.Vertices()[corners[i + 2]].position - a;
    area += std::abs(b.x * c.y - b.y * c.x) / 2;
  }
  return area;
}

TEST(Painter, CutsEverythingOffAtTheClippingArea) {
  Painter painter;
  painter.SetClip({{0, 0}, {10, 10}});
  painter.DrawArea({}, {{-5, -5}, {5, 5}}, {});
  EXPECT_FLOAT_EQ(AreaOf(painter), 25);
  painter.DrawArea({}, {{11, 0}, {20, 5}}, {});
  EXPECT_FLOAT_EQ(AreaOf(painter), 25);
  // A mesh that hangs over one edge, with its colours cut too.
  std::array<Vertex, 3> mesh{};
  mesh[0].position = {8, 0};
  mesh[1].position = {12, 0};
  mesh[2].position = {8, 4};
  mesh[1].uv = {1, 0};
  painter.Clear();
  painter.SetClip({{0, 0}, {10, 10}});
  painter.DrawMesh(mesh, std::array<std::uint16_t, 3>{0, 1, 2});
  EXPECT_FLOAT_EQ(AreaOf(painter), 6);
  for (const Vertex& vertex : painter.Vertices()) EXPECT_NEAR(vertex.uv.x, (vertex.position.x - 8) / 4, 1e-5f);
}

TEST(Painter, FillsTheWantedShare) {
  Sprite framed;
  framed.uv = {{0, 0}, {1, 1}};
  framed.size = {30, 30};
  framed.border = {10, 10, 10, 10};
  Sprite plain;
  plain.size = {30, 30};
  for (const Sprite* sprite : {&framed, &plain})
    for (const Fill fill : {Fill::FromLeft, Fill::FromRight, Fill::FromBottom, Fill::FromTop, Fill::Clockwise})
      for (const auto& [amount, share] : {std::pair{-1.0f, 0.0f},
                                          {0.0f, 0.0f},
                                          {0.25f, 0.25f},
                                          {0.7f, 0.7f},
                                          {1.0f, 1.0f},
                                          {3.0f, 1.0f},
                                          {0.0f / 0.0f, 0.0f}}) {
        if (fill == Fill::Clockwise && amount == 0.7f) continue;  // 0.7 of a turn is not 0.7 of a square
        Painter painter;
        painter.Draw(*sprite, {}, {{0, 0}, {100, 100}}, {}, fill, amount);
        EXPECT_NEAR(AreaOf(painter), share * 10000, 0.1) << int(fill) << " " << amount;
      }
}

TEST(Painter, KeepsTheEdgesOfStretchedSprites) {
  Sprite sprite;
  sprite.uv = {{0, 0}, {1, 1}};
  sprite.size = {30, 30};
  sprite.border = {10, 10, 10, 10};
  Painter painter;
  painter.Draw(sprite, {}, {{0, 0}, {100, 50}});
  ASSERT_EQ(painter.Vertices().size(), 36u);
  for (const Vertex& vertex : painter.Vertices()) {
    if (vertex.position.x == 10) EXPECT_FLOAT_EQ(vertex.uv.x, 1 / 3.0f);
    if (vertex.position.x == 90) EXPECT_FLOAT_EQ(vertex.uv.x, 2 / 3.0f);
    if (vertex.position.y == 0) EXPECT_FLOAT_EQ(vertex.uv.y, 1);
  }
  // Without room for both edges they share what there is.
  painter.Clear();
  painter.Draw(sprite, {}, {{0, 0}, {8, 50}});
  EXPECT_NEAR(AreaOf(painter), 400, 0.01);
}

}  // namespace
}  // namespace kestrune
