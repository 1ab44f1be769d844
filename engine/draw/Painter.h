#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Vector.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Vertex.h"
#include "engine/scene/Enum.h"

namespace kestrune {

// How a drawn thing is coloured.
struct Look {
  Color color{};              // multiplied
  Color overlay{0, 0, 0, 0};  // mixed in by its alpha
  float dissolve = 0;         // 0 whole, 1 gone
  bool glow = false;          // adds light in place of covering
};

// Which part of a sprite is drawn, for gauges and waiting times.
ENUM(Fill, Whole, FromLeft, FromRight, FromBottom, FromTop, Clockwise);

// Gathers what is drawn, back to front. Colours, silhouettes, dissolving, clipping and all pages go into one batch, so
// there is nothing to sort or to save on here.
class Painter {
 public:
  // Draws a sprite over an area of the space that the transform leads from. A sprite with a border keeps its edges.
  void Draw(const Sprite& sprite, const Transform2& toWorld, const Rectangle& area, const Look& look = {},
            Fill fill = Fill::Whole, float amount = 1);
  void DrawArea(const Transform2& toWorld, const Rectangle& area, Color color);
  // A bent band through points of the world; a soft one is brightest along its middle.
  struct RibbonPoint {
    Vec2 place;
    float width;
    Color color;
  };
  void DrawRibbon(std::span<const RibbonPoint> points, bool soft, bool glow);
  // Ready-made quads of four vertices each, turned and coloured in addition.
  void DrawQuads(std::span<const Vertex> quads, const Transform2& toWorld, const Look& look = {});
  // Triangles, three indices each. Positions are in the world, colours straight (not multiplied by alpha).
  void DrawMesh(std::span<const Vertex> vertices, std::span<const std::uint16_t> triangles);

  // What is drawn from now on is cut off at the edges of this area of the world, and faded.
  void SetClip(const Rectangle& worldArea) { clip = worldArea; }
  void SetOpacity(float share) { opacity = share; }
  float Opacity() const { return opacity; }
  // Moves and scales in the world, and mixes in a colour by its alpha: for buttons that give way or are switched off.
  void SetWarp(const Transform2& inWorld);
  void SetOverlay(Color color) { overlay = color.Packed(); }
  static constexpr Rectangle Everywhere{{-1e30f, -1e30f}, {1e30f, 1e30f}};

  void Clear();
  const std::vector<Vertex>& Vertices() const { return vertices; }
  const std::vector<std::uint32_t>& Triangles() const { return triangles; }

 private:
  void AddPart(const Sprite& sprite, const Transform2& toWorld, const Rectangle& area, const Rectangle& uv,
               const Vertex& look);
  void AddPie(const Sprite& sprite, const Transform2& toWorld, const Rectangle& area, const Vertex& look, float amount);
  // A convex one, cut off at the clipping area.
  void AddPolygon(std::span<const Vertex> polygon);
  void Finish(std::size_t firstVertex);

  std::vector<Vertex> vertices;
  std::vector<std::uint32_t> triangles;
  // Members only so that their memory is used again.
  std::vector<Vertex> sliced, cut, warped;
  Rectangle clip = Everywhere;
  float opacity = 1;
  Transform2 warp;
  bool warps = false;
  std::uint32_t overlay = 0;
};

}  // namespace kestrune
