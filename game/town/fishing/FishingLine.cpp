/*
 * Computes the curve of a cast line and a smooth noise value, both from the arguments alone.
 */
#include "game/town/fishing/FishingLine.h"

#include <cmath>
#include <cstdint>

#include "engine/scene/Object.h"
#include "game/ui/Bezier.h"

namespace kestrune {

// The control point is the middle of the straight line plus `lift`. Both ends are included, so a
// resolution of 20 gives 21 points, and 0 gives just the origin.
std::vector<Vec2> CalculateBezierPoints(const Object& line, const Object& target, Vec2 lift, int resolution) {
  const Vec2 end = line.ToWorld().Inverse() * Vec2(target.WorldPosition());
  std::vector<Vec2> points;
  for (int i = 0; i <= resolution; ++i)
    points.push_back(Bezier::Bezier2(Vec2(), end / 2 + lift, end, float(i) / float(std::max(resolution, 1))));
  return points;
}

float PerlinNoise(double x, double y) {
  const double left = std::floor(x), bottom = std::floor(y);
  const auto corner = [&](double cornerX, double cornerY) {
    // The direction at a corner depends on its coordinates alone, so neighbouring cells agree on
    // the corners they share.
    const auto hash = std::uint32_t(std::int64_t(cornerX) * 73856093 ^ std::int64_t(cornerY) * 19349663);
    const double angle = hash * 2654435761u >> 16;
    return std::cos(angle) * (x - cornerX) + std::sin(angle) * (y - cornerY);
  };
  const auto smooth = [](double t) { return t * t * (3 - 2 * t); };
  const auto along = [&](double cornerY) {
    return std::lerp(corner(left, cornerY), corner(left + 1, cornerY), smooth(x - left));
  };
  // The blend stays within about 0.707 either way, so the factor 0.7 keeps the result between
  // about 0.005 and 0.995.
  return float(0.5 + 0.7 * std::lerp(along(bottom), along(bottom + 1), smooth(y - bottom)));
}

}  // namespace kestrune
