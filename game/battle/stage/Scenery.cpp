#include "game/battle/stage/Scenery.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/Camera.h"
#include "engine/draw/Units.h"
#include "engine/scene/Time.h"

namespace kestrune {

REGISTER(Scenery);

namespace {

// An edge fades over about a pixel, which keeps it from looking like stairs.
constexpr float Fringe = 0.025f;
constexpr double WindSpeed = 1.6, PulseSpeed = 2.1;

Vertex Plain(Vec2 place, Color color) {
  const Sprite& white = Sprite::White();
  return {.position = place, .uv = white.uv.Center(), .color = color.Packed(), .page = white.page};
}

// Above 0 where the way over the three points turns left.
float Turn(Vec2 a, Vec2 b, Vec2 c) {
  return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x);
}

// Cuts corners off the outline until nothing is left of it.
std::vector<std::array<Vec2, 3>> Triangles(std::vector<Vec2> left) {
  std::vector<std::array<Vec2, 3>> triangles;
  for (std::size_t at = 0, passed = 0; left.size() >= 3 && passed < left.size(); ++at) {
    at %= left.size();
    const Vec2 a = left[(at + left.size() - 1) % left.size()], b = left[at], c = left[(at + 1) % left.size()];
    const auto isInside = [&](Vec2 p) { return Turn(a, b, p) > 0 && Turn(b, c, p) > 0 && Turn(c, a, p) > 0; };
    if (Turn(a, b, c) < 0 || std::ranges::any_of(left, isInside)) {
      ++passed;
      continue;
    }
    triangles.push_back({a, b, c});
    left.erase(left.begin() + std::ptrdiff_t(at));
    passed = 0;
  }
  return triangles;
}

Rectangle Around(Rectangle area, Vec2 point) {
  return {{std::min(area.min.x, point.x), std::min(area.min.y, point.y)},
          {std::max(area.max.x, point.x), std::max(area.max.y, point.y)}};
}

}  // namespace

// Works on copies, so that it can do so on any thread.
class Scenery::Maker {
 public:
  explicit Maker(const Scenery& scenery)
      : patches(scenery.Patches), stamps(scenery.Stamps), toWorld(scenery.object->ToWorld()) {}

  std::vector<Quad> Make() && {
    std::size_t most = 0;
    // For each corner: two quads a rim, the fringe of the patch itself, and a triangle.
    for (const Patch& patch : patches) most += patch.Outline.size() * (2 * patch.Rims.size() + 2);
    for (const Stamp& stamp : stamps) most += stamp.Places.size();
    quads.reserve(most);
    for (const Patch& patch : patches) AddPatch(patch);
    for (const Stamp& stamp : stamps)
      if (stamp.Sprite)
        for (const Vec3 place : stamp.Places) AddStamp(stamp, place);
    return std::move(quads);
  }

 private:
  void AddPatch(const Patch& patch) {
    for (auto rim = patch.Rims.rbegin(); rim != patch.Rims.rend(); ++rim) AddRim(patch.Outline, *rim);
    AddRim(patch.Outline, {.Color = patch.Color});
    for (const auto& [a, b, c] : Triangles(patch.Outline))
      Add({{Plain(a, patch.Color), Plain(b, patch.Color), Plain(c, patch.Color), Plain(c, patch.Color)}, {}});
  }

  void AddRim(const std::vector<Vec2>& outline, const Rim& rim) {
    const std::size_t count = outline.size();
    const auto edge = [&](std::size_t i, float beyond) {
      const Vec2 along = (outline[(i + 1) % count] - outline[(i + count - 1) % count]).Normalized();
      return outline[i] + Vec2{along.y, -along.x} * (rim.Width + beyond) - Vec2{0, rim.Drop};
    };
    const Color solid = rim.Color, clear = solid.WithAlpha(0), outer = rim.Soft ? clear : solid;
    for (std::size_t i = 0; i < count; ++i) {
      const std::size_t next = (i + 1) % count;
      const Vertex from = Plain(edge(i, 0), outer), to = Plain(edge(next, 0), outer);
      if (rim.Width != 0 || rim.Drop != 0) Add({{Plain(outline[next], solid), Plain(outline[i], solid), from, to}, {}});
      if (!rim.Soft) Add({{to, from, Plain(edge(i, Fringe), clear), Plain(edge(next, Fringe), clear)}, {}});
    }
  }

  void AddStamp(const Stamp& stamp, Vec3 place) {
    const Sprite& sprite = *stamp.Sprite;
    const Vec2 size =
        Vec2{sprite.size.x * place.z, sprite.size.y * std::abs(place.z) * stamp.Squash} / UnitsPerWorldUnit;
    const auto corner = [&](float right, float up) {
      return Vertex{
          .position = Vec2(place) + Vec2{size.x * (right - sprite.pivot.x), size.y * (up - sprite.pivot.y)},
          .uv = {std::lerp(sprite.uv.min.x, sprite.uv.max.x, right), std::lerp(sprite.uv.max.y, sprite.uv.min.y, up)},
          .color = stamp.Color.Packed(),
          .page = sprite.page,
          .glow = std::uint8_t(stamp.Glow ? 255 : 0)};
    };
    Add({{corner(0, 0), corner(1, 0), corner(1, 1), corner(0, 1)}, {}, stamp.Sway * size.y, stamp.Pulse, stamp.Spin});
  }

  void Add(Quad quad) {
    for (Vertex& corner : quad.corners) corner.position = toWorld * corner.position;
    quad.bounds = {quad.corners[0].position, quad.corners[0].position};
    for (const Vertex& corner : quad.corners) quad.bounds = Around(quad.bounds, corner.position);
    quad.bounds.min.x -= quad.sway;
    quad.bounds.max.x += quad.sway;
    quads.push_back(quad);
  }

  const std::vector<Patch> patches;
  const std::vector<Stamp> stamps;
  const Transform2 toWorld;
  std::vector<Quad> quads;
};

void Scenery::OnCreate() {
  Rectangle area{Painter::Everywhere.max, Painter::Everywhere.min};
  const auto cover = [&](Vec2 place, Vec2 reach) { area = Around(Around(area, place - reach), place + reach); };
  for (const Patch& patch : Patches) {
    float reach = Fringe;
    for (const Rim& rim : patch.Rims) reach = std::max(reach, rim.Width + std::abs(rim.Drop) + Fringe);
    for (const Vec2 corner : patch.Outline) cover(corner, {reach, reach});
  }
  for (const Stamp& stamp : Stamps)
    if (stamp.Sprite)
      for (const Vec3 place : stamp.Places) cover(place, stamp.Sprite->size * (std::abs(place.z) / UnitsPerWorldUnit));
  bounds = object->ToWorld().BoundsOf(area.min.x <= area.max.x ? area : Rectangle{});
}

Rectangle Scenery::Bounds() const {
  // Until the quads are made the bounds are larger, so that Draw has them made a second or two ahead.
  constexpr Vec2 Ahead{10, 0};
  return isMade ? bounds : Rectangle{bounds.min - Ahead, bounds.max + Ahead};
}

void Scenery::MakeQuads(const Rectangle& view) {
  if (making && making->IsDone()) {
    quads = std::move(making->Result());
  } else if (bounds.Overlaps(view)) {
    quads = Maker(*this).Make();
  } else {
    if (!making) making = Tasks::Run([maker = Maker(*this)]() mutable { return std::move(maker).Make(); });
    return;
  }
  isMade = true;
  making.reset();
}

void Scenery::Draw(Painter& painter) {
  const Ref<Camera> camera = Camera::OfWorld();
  const Rectangle view = camera ? camera->View() : Painter::Everywhere;
  if (!isMade) MakeQuads(view);
  for (const Quad& quad : quads) {
    if (!quad.bounds.Overlaps(view)) continue;
    // The phase depends on the place, so that gusts run over the land and no two lights pulse together.
    const Vec2 place = quad.bounds.min;
    std::array<Vertex, 4> corners = quad.corners;
    Look look;
    if (quad.sway != 0) {
      const float lean = quad.sway * float(std::sin(Time::Now() * WindSpeed - place.x * 0.5 + place.y * 0.3));
      corners[2].position.x += lean;
      corners[3].position.x += lean;
    }
    if (quad.spin != 0) {
      const Vec2 middle = quad.bounds.Center();
      const Transform2 turn = Transform2::Make(middle, float(std::fmod(Time::Now() * quad.spin, 360)), {1, 1});
      for (Vertex& corner : corners) corner.position = turn * (corner.position - middle);
    }
    if (quad.pulse != 0)
      look.color.a -= quad.pulse * float(1 + std::sin(Time::Now() * PulseSpeed + place.x * 7.3 + place.y * 4.1)) / 2;
    look.color.a *= Opacity;
    painter.DrawQuads(corners, {}, look);
  }
}

}  // namespace kestrune
