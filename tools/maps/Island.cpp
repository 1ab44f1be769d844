/*
 * Computes the outlines of an island and the distances by which things are placed on it. Field,
 * shore and depth all rest on the same rounded square, stretched to the half size, so they agree
 * on where the edge is. Road and RoadGap share the middle line from RoadAt. Nothing is stored or
 * drawn at random here: the same sizes, bridges and phase give the same curves.
 */
#include "tools/maps/Island.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace kestrune {

namespace {

constexpr float Circle = 2 * std::numbers::pi_v<float>;

// 1 on the edge of a square with round corners.
float Squareness(Vec2 p) {
  // This is the fourth root of x^4 + y^4: (1, 0) gives 1, but (1, 1) gives about 1.19 and so lies
  // outside.
  return std::sqrt(std::hypot(p.x * p.x, p.y * p.y));
}

Vec2 EdgeAt(Vec2 half, float angle) {
  const Vec2 way{std::cos(angle), std::sin(angle)};
  return Vec2{way.x * half.x, way.y * half.y} / Squareness(way);
}

float Smooth(float share) {
  share = std::clamp(share, 0.0f, 1.0f);
  return share * share * (3 - 2 * share);
}

}  // namespace

// Divides what is missing to the edge by how fast Squareness grows there. With a half width of 12,
// the place (6, 0) has 0.5 left at 1/12 per unit, so its depth is 6. Near the centre the division
// would fail, so the distance to the straight sides serves instead.
float Island::Depth(Vec2 place) const {
  const Vec2 share{place.x / half.x, place.y / half.y};
  const float out = Squareness(share);
  if (out < 0.3f) return std::min(half.x - std::abs(place.x), half.y - std::abs(place.y));
  const Vec2 slope{std::pow(share.x / out, 3.0f) / half.x, std::pow(share.y / out, 3.0f) / half.y};
  return (1 - out) / slope.Length();
}

float Island::RoadAt(float x) const {
  // Reaches 1 one unit before the edge, where the waves are gone and the road has exactly the
  // height of the bridge.
  const float out = Smooth(std::abs(x) / (half.x - 1));
  return (x < 0 ? entry : exit).value_or(0) * out + 0.7f * std::sin(x * 0.4f) * std::sin(phase) * (1 - out);
}

float Island::RoadGap(Vec2 place) const {
  // Compares with the road at the same x, and beyond its ends with the end point.
  const float x = std::clamp(place.x, entry ? -half.x - Gap : -half.x / 2, exit ? half.x + Gap : 0);
  return Distance(place, {x, RoadAt(x)});
}

std::vector<Vec2> Island::Field() const {
  constexpr int Corners = 48;
  std::vector<Vec2> outline;
  for (int i = 0; i < Corners; ++i) outline.push_back(EdgeAt(half, Circle * float(i) / Corners));
  return outline;
}

std::vector<Vec2> Island::Shore() const {
  const int corners = int(8 * (half.x + half.y));
  std::vector<Vec2> outline;
  for (int i = 0; i < corners; ++i) {
    const float angle = Circle * float(i) / float(corners);
    // The edge runs counterclockwise, so turning its direction to the right, as done below, points
    // out into the water.
    const Vec2 edge = EdgeAt(half, angle), along = (EdgeAt(half, angle + 0.01f) - edge).Normalized();
    const float waves = 0.55f * std::sin(0.55f * edge.x + 0.6f * edge.y + phase) +
                        0.25f * std::sin(1.3f * edge.x - 1.45f * edge.y + 2 * phase);
    // The bank is straight where a bridge lies on it.
    const std::optional<float> bridge = edge.x < 0 ? entry : exit;
    // 0 up to 2 units from the middle of the bridge, and 1 from 5 units on.
    const float freedom = bridge ? Smooth((std::abs(edge.y - *bridge) - BridgeHalfWidth) / 3) : 1;
    outline.push_back(edge + Vec2{along.y, -along.x} * (Bank + waves * freedom));
  }
  return outline;
}

std::vector<Vec2> Island::Road() const {
  const float reach = half.x + Bank - 0.3f, from = entry ? -reach : -half.x / 2 - 2, to = exit ? reach : 2;
  const int steps = std::max(int((to - from) / 0.4f), 1);
  std::vector<Vec2> outline;
  // The lower side runs to the right and the upper one back to the left, which closes the outline
  // counterclockwise.
  for (const float side : {-1.0f, 1.0f})
    for (int i = 0; i <= steps; ++i) {
      const float x = std::lerp(from, to, float(side < 0 ? i : steps - i) / float(steps));
      const float waves = 0.14f * std::sin(x * 1.1f + side * phase) + 0.07f * std::sin(x * 2.7f + side * 2);
      // Where no bridge follows, the road ends round.
      const float rest = std::clamp(std::min(entry ? 1 : (x - from) / 2, exit ? 1 : (to - x) / 2), 0.02f, 1.0f);
      outline.push_back({x, RoadAt(x) + side * (RoadHalfWidth + waves) * std::sqrt(rest * (2 - rest))});
    }
  return outline;
}

std::vector<Vec2> Blob(Vec2 center, Vec2 half, float phase) {
  const int corners = 24 + int(5 * (half.x + half.y));
  std::vector<Vec2> outline;
  for (int i = 0; i < corners; ++i) {
    const float angle = Circle * float(i) / float(corners);
    // Keeps the outline between 0.89 and 1.11 of the oval.
    const float out = 1 + 0.07f * std::sin(3 * angle + phase) + 0.04f * std::sin(5 * angle + 2 * phase);
    outline.push_back(center + Vec2{std::cos(angle) * half.x, std::sin(angle) * half.y} * out);
  }
  return outline;
}

}  // namespace kestrune
