/*
 * Reads a curve from content and gives its value at a time. Cubic Hermite pieces join the points,
 * with slopes worked out once on construction; without points the named ease answers instead.
 */
#include "engine/tween/Curve.h"

#include <algorithm>

namespace kestrune {

Curve::Curve(std::vector<Vec2> line) : points(std::move(line)), slopes(points.size()) {
  for (std::size_t i = 0; i < points.size(); ++i) {
    // The slope spans both neighbours, and an end stands in for the one it lacks. For (0, 0),
    // (0.3, 1.2), (1, 1) the slopes are 4, 1 and about -0.29.
    const Vec2 way = points[std::min(i + 1, points.size() - 1)] - points[i == 0 ? 0 : i - 1];
    slopes[i] = way.x > 0 ? way.y / way.x : 0;
  }
}

float Curve::At(float time) const {
  if (points.empty()) return Eased(ease, time);
  const auto next = std::ranges::upper_bound(points, time, {}, &Vec2::x);
  if (next == points.begin()) return points.front().y;
  if (next == points.end()) return points.back().y;
  const std::size_t i = next - points.begin();
  const float length = points[i].x - points[i - 1].x, t = (time - points[i - 1].x) / length;
  const float rest = 1 - t;
  return rest * rest * ((1 + 2 * t) * points[i - 1].y + t * length * slopes[i - 1]) +
         t * t * ((1 + 2 * rest) * points[i].y - rest * length * slopes[i]);
}

void ContentType<Curve>::Read(Curve& field, const Json& value, ContentReader& reader) {
  if (value.IsText()) {
    Ease ease{};
    ContentType<Ease>::Read(ease, value, reader);
    field = ease;
    return;
  }
  std::vector<Vec2> points;
  ContentType<std::vector<Vec2>>::Read(points, value, reader);
  // With less_equal, two points of the same time count as unsorted too. On an error the field is
  // not assigned.
  if (points.empty() || !std::ranges::is_sorted(points, std::ranges::less_equal{}, &Vec2::x))
    return reader.Error("wants points in the order of their time, or the name of an ease");
  field = Curve(std::move(points));
}

}  // namespace kestrune
