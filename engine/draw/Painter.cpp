#include "engine/draw/Painter.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace kestrune {

namespace {

std::uint32_t Mix(std::uint32_t a, std::uint32_t b, float share) {
  std::uint32_t mixed = 0;
  for (int shift = 0; shift < 32; shift += 8)
    mixed |= std::uint32_t(std::lerp(float(a >> shift & 0xff), float(b >> shift & 0xff), share) + 0.5f) << shift;
  return mixed;
}

std::uint32_t Multiply(std::uint32_t a, std::uint32_t b) {
  if (b == 0xffffffff) return a;
  std::uint32_t product = 0;
  for (int shift = 0; shift < 32; shift += 8)
    product |= ((a >> shift & 0xff) * (b >> shift & 0xff) + 127) / 255 << shift;
  return product;
}

Vertex Mix(const Vertex& a, const Vertex& b, float share) {
  Vertex mixed = a;
  mixed.position = Lerp(a.position, b.position, share);
  mixed.uv = Lerp(a.uv, b.uv, share);
  mixed.dissolve = std::lerp(a.dissolve, b.dissolve, share);
  if (a.color != b.color) mixed.color = Mix(a.color, b.color, share);
  if (a.overlay != b.overlay) mixed.overlay = Mix(a.overlay, b.overlay, share);
  return mixed;
}

// The polygon without what lies beyond one edge; inside(v) is negative there.
template <class Inside>
void CutEdge(std::vector<Vertex>& polygon, std::vector<Vertex>& cut, Inside&& inside) {
  cut.clear();
  for (std::size_t i = 0; i < polygon.size(); ++i) {
    const Vertex& from = polygon[i];
    const Vertex& to = polygon[(i + 1) % polygon.size()];
    const float a = inside(from.position), b = inside(to.position);
    if (a >= 0) cut.push_back(from);
    if ((a >= 0) != (b >= 0)) cut.push_back(Mix(from, to, a / (a - b)));
  }
  polygon.swap(cut);
}

bool IsTransparent(std::span<const Vertex> vertices) {
  return std::ranges::all_of(vertices, [](const Vertex& vertex) { return vertex.color >> 24 == 0; });
}

Vertex LookOf(const Look& look) {
  Vertex vertex;
  vertex.color = look.color.Packed();
  vertex.overlay = look.overlay.Packed();
  vertex.dissolve = look.dissolve;
  vertex.glow = look.glow ? 255 : 0;
  return vertex;
}

// Cuts an area, and the part of the page it shows, down to the filled share.
void CutToFill(Rectangle& area, Rectangle& uv, Fill fill, float amount) {
  const auto keep = [amount](float& cut, float kept) { cut = std::lerp(kept, cut, amount); };
  switch (fill) {
    case Fill::FromLeft:
      keep(area.max.x, area.min.x);
      keep(uv.max.x, uv.min.x);
      break;
    case Fill::FromRight:
      keep(area.min.x, area.max.x);
      keep(uv.min.x, uv.max.x);
      break;
    case Fill::FromBottom:
      keep(area.max.y, area.min.y);
      keep(uv.min.y, uv.max.y);
      break;
    case Fill::FromTop:
      keep(area.min.y, area.max.y);
      keep(uv.max.y, uv.min.y);
      break;
    default: break;
  }
}

}  // namespace

void Painter::Clear() {
  vertices.clear();
  triangles.clear();
  clip = Everywhere;
  opacity = 1;
  warps = false;
  overlay = 0;
}

void Painter::SetWarp(const Transform2& inWorld) {
  warp = inWorld;
  warps = warp.a != 1 || warp.d != 1 || warp.b != 0 || warp.c != 0 || warp.tx != 0 || warp.ty != 0;
}

void Painter::Draw(const Sprite& sprite, const Transform2& toWorld, const Rectangle& area, const Look& look, Fill fill,
                   float amount) {
  // Also refuses NaN.
  if (!(amount > 0)) return;
  amount = std::min(amount, 1.0f);
  const Vertex base = LookOf(look);
  if (fill == Fill::Clockwise && amount < 1) return AddPie(sprite, toWorld, area, base, amount);

  Rectangle visible = area, visibleUv = sprite.uv;
  if (!sprite.HasBorder()) {
    CutToFill(visible, visibleUv, fill, amount);
    return AddPart(sprite, toWorld, visible, visibleUv, base);
  }

  // Nine parts: the edges keep their width, or share what room there is.
  CutToFill(visible, visibleUv, fill, amount);
  const Vec2 size = area.Size();
  const auto [left, bottom, right, top] = sprite.border;
  const float narrow = left + right > size.x ? size.x / (left + right) : 1;
  const float low = bottom + top > size.y ? size.y / (bottom + top) : 1;
  const Vec2 uvPerUnit{sprite.uv.Size().x / sprite.size.x, sprite.uv.Size().y / sprite.size.y};
  const std::array<float, 4> x{area.min.x, area.min.x + left * narrow, area.max.x - right * narrow, area.max.x};
  const std::array<float, 4> y{area.min.y, area.min.y + bottom * low, area.max.y - top * low, area.max.y};
  const std::array<float, 4> u{sprite.uv.min.x, sprite.uv.min.x + left * uvPerUnit.x,
                               sprite.uv.max.x - right * uvPerUnit.x, sprite.uv.max.x};
  const std::array<float, 4> v{sprite.uv.max.y, sprite.uv.max.y - bottom * uvPerUnit.y,
                               sprite.uv.min.y + top * uvPerUnit.y, sprite.uv.min.y};
  for (int row = 0; row < 3; ++row)
    for (int column = 0; column < 3; ++column) {
      const Rectangle whole{{x[column], y[row]}, {x[column + 1], y[row + 1]}};
      const Rectangle part{{std::max(whole.min.x, visible.min.x), std::max(whole.min.y, visible.min.y)},
                           {std::min(whole.max.x, visible.max.x), std::min(whole.max.y, visible.max.y)}};
      if (part.min.x >= part.max.x || part.min.y >= part.max.y) continue;
      const auto at = [](float value, float from, float to, float uvFrom, float uvTo) {
        return std::lerp(uvFrom, uvTo, (value - from) / (to - from));
      };
      const auto uvX = [&](float value) { return at(value, whole.min.x, whole.max.x, u[column], u[column + 1]); };
      const auto uvY = [&](float value) { return at(value, whole.min.y, whole.max.y, v[row], v[row + 1]); };
      AddPart(sprite, toWorld, part, {{uvX(part.min.x), uvY(part.max.y)}, {uvX(part.max.x), uvY(part.min.y)}}, base);
    }
}

void Painter::DrawArea(const Transform2& toWorld, const Rectangle& area, Color color) {
  Draw(Sprite::White(), toWorld, area, {.color = color});
}

void Painter::DrawRibbon(std::span<const RibbonPoint> points, bool soft, bool glow) {
  const Sprite& sprite = soft ? Sprite::Glow() : Sprite::White();
  const float middle = sprite.uv.Center().x;
  std::array<Vertex, 4> corners;
  for (std::size_t i = 0; i < points.size(); ++i) {
    const Vec2 way = points[std::min(i + 1, points.size() - 1)].place - points[i == 0 ? 0 : i - 1].place;
    const Vec2 along = way.Normalized(), side = Vec2{-along.y, along.x} * (points[i].width / 2);
    Vertex upper = LookOf({.color = points[i].color, .glow = glow}), lower = upper;
    upper.page = lower.page = sprite.page;
    upper.position = points[i].place + side;
    lower.position = points[i].place - side;
    upper.uv = {middle, sprite.uv.min.y};
    lower.uv = {middle, sprite.uv.max.y};
    corners[2] = upper;
    corners[3] = lower;
    if (i > 0) AddPolygon(corners);
    corners[0] = lower;
    corners[1] = upper;
  }
}

void Painter::DrawQuads(std::span<const Vertex> quads, const Transform2& toWorld, const Look& look) {
  const Vertex base = LookOf(look);
  std::array<Vertex, 4> corners;
  for (std::size_t i = 0; i + 3 < quads.size(); i += 4) {
    for (std::size_t corner = 0; corner < 4; ++corner) {
      Vertex& vertex = corners[corner] = quads[i + corner];
      vertex.position = toWorld * vertex.position;
      vertex.color = Multiply(vertex.color, base.color);
      if (look.overlay.a > 0) vertex.overlay = base.overlay;
      vertex.dissolve += base.dissolve;
      vertex.glow |= base.glow;
    }
    AddPolygon(corners);
  }
}

void Painter::DrawMesh(std::span<const Vertex> mesh, std::span<const std::uint16_t> corners) {
  if (opacity <= 0 || IsTransparent(mesh)) return;
  Rectangle area{{1e30f, 1e30f}, {-1e30f, -1e30f}};
  for (const Vertex& vertex : mesh) {
    area.min = {std::min(area.min.x, vertex.position.x), std::min(area.min.y, vertex.position.y)};
    area.max = {std::max(area.max.x, vertex.position.x), std::max(area.max.y, vertex.position.y)};
  }
  if (!warps && !clip.Overlaps(area)) return;
  if (warps || !clip.Contains(area.min) || !clip.Contains(area.max)) {
    for (std::size_t i = 0; i + 2 < corners.size(); i += 3)
      AddPolygon(std::array{mesh[corners[i]], mesh[corners[i + 1]], mesh[corners[i + 2]]});
    return;
  }
  const auto first = std::uint32_t(vertices.size());
  vertices.insert(vertices.end(), mesh.begin(), mesh.end());
  Finish(first);
  for (const std::uint16_t corner : corners) triangles.push_back(first + corner);
}

void Painter::AddPart(const Sprite& sprite, const Transform2& toWorld, const Rectangle& area, const Rectangle& uv,
                      const Vertex& look) {
  std::array<Vertex, 4> corners{look, look, look, look};
  corners[0].position = toWorld * area.min;
  corners[1].position = toWorld * Vec2{area.max.x, area.min.y};
  corners[2].position = toWorld * area.max;
  corners[3].position = toWorld * Vec2{area.min.x, area.max.y};
  corners[0].uv = {uv.min.x, uv.max.y};
  corners[1].uv = uv.max;
  corners[2].uv = {uv.max.x, uv.min.y};
  corners[3].uv = uv.min;
  for (Vertex& corner : corners) corner.page = sprite.page;
  AddPolygon(corners);
}

void Painter::AddPie(const Sprite& sprite, const Transform2& toWorld, const Rectangle& area, const Vertex& look,
                     float amount) {
  // Corners of the square from -1 to 1 in clock order, with their angles as shares of a turn.
  constexpr std::array<std::pair<float, Vec2>, 4> corners{
      {{0.125f, {1, 1}}, {0.375f, {1, -1}}, {0.625f, {-1, -1}}, {0.875f, {-1, 1}}}};
  const auto place = [&](Vec2 point) {
    Vertex vertex = look;
    const Vec2 share = (point + Vec2{1, 1}) / 2;
    vertex.page = sprite.page;
    vertex.position = toWorld * (area.min + Vec2{area.Size().x * share.x, area.Size().y * share.y});
    vertex.uv = {std::lerp(sprite.uv.min.x, sprite.uv.max.x, share.x),
                 std::lerp(sprite.uv.max.y, sprite.uv.min.y, share.y)};
    return vertex;
  };
  const Vertex center = place({0, 0});
  Vertex from = place({0, 1});
  for (const auto& [share, corner] : corners) {
    if (share >= amount) break;
    const Vertex to = place(corner);
    AddPolygon(std::array{center, from, to});
    from = to;
  }
  const float angle = amount * 6.2831853f;
  const Vec2 hand{std::sin(angle), std::cos(angle)};
  AddPolygon(std::array{center, from, place(hand / std::max(std::abs(hand.x), std::abs(hand.y)))});
}

void Painter::Finish(std::size_t firstVertex) {
  if (opacity >= 1 && overlay >> 24 == 0) return;
  for (std::size_t i = firstVertex; i < vertices.size(); ++i) {
    Vertex& vertex = vertices[i];
    const auto alpha = std::uint32_t(float(vertex.color >> 24) * opacity + 0.5f);
    vertex.color = (vertex.color & 0xffffff) | alpha << 24;
    if (overlay >> 24 > vertex.overlay >> 24) vertex.overlay = overlay;
  }
}

void Painter::AddPolygon(std::span<const Vertex> polygon) {
  if (opacity <= 0 || IsTransparent(polygon)) return;
  if (warps) {
    warped.assign(polygon.begin(), polygon.end());
    for (Vertex& vertex : warped) vertex.position = warp * vertex.position;
    polygon = warped;
  }
  bool inside = true;
  for (const Vertex& vertex : polygon) inside &= clip.Contains(vertex.position);
  if (!inside) {
    sliced.assign(polygon.begin(), polygon.end());
    CutEdge(sliced, cut, [this](Vec2 p) { return p.x - clip.min.x; });
    CutEdge(sliced, cut, [this](Vec2 p) { return clip.max.x - p.x; });
    CutEdge(sliced, cut, [this](Vec2 p) { return p.y - clip.min.y; });
    CutEdge(sliced, cut, [this](Vec2 p) { return clip.max.y - p.y; });
    if (sliced.size() < 3) return;
    polygon = sliced;
  }
  const auto first = std::uint32_t(vertices.size());
  vertices.insert(vertices.end(), polygon.begin(), polygon.end());
  Finish(first);
  for (std::uint32_t i = 2; i < polygon.size(); ++i)
    triangles.insert(triangles.end(), {first, first + i - 1, first + i});
}

}  // namespace kestrune
