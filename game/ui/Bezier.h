#pragma once

#include "engine/base/Vector.h"

namespace kestrune {

// The curves along which icons fly and projectiles find their way. `t` runs from 0 to 1, and may go beyond.
class Bezier {
 public:
  // From the start to the end, pulled towards the two points between them.
  template <class Point>
  static constexpr Point Bezier3(Point s, Point a, Point b, Point e, float t) {
    return s + ((a - s) * 3 + ((s + b) * 3 - a * 6 + (e + (a - b) * 3 - s) * t) * t) * t;
  }
  template <class Point>
  static constexpr Point Bezier2(Point start, Point control, Point end, float t) {
    return start * ((1 - t) * (1 - t)) + control * (2 * t * (1 - t)) + end * (t * t);
  }

  // p1 is a handle seen from p0, p2 one seen from p3. They may be changed at any time.
  Vec3 p0, p1, p2, p3;

  Vec3 GetPointAtTime(float t) const { return Bezier3(p0, p0 + p1, p3 + p2, p3, t); }
};

}  // namespace kestrune
