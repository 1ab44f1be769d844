#pragma once

#include <vector>

#include "engine/scene/FieldType.h"
#include "engine/tween/Ease.h"

namespace kestrune {

// A curve that authors draw: a smooth line through points of time and value, or one of the named eases. In content
// files it is written [[0, 0], [0.3, 1.2], [1, 1]] or "OutBack".
class Curve {
 public:
  Curve() = default;
  Curve(Ease ease) : ease(ease) {}
  // The points stand in the order of their time.
  explicit Curve(std::vector<Vec2> points);

  float At(float time) const;

 private:
  Ease ease = Ease::Linear;
  std::vector<Vec2> points;
  std::vector<float> slopes;
};

template <>
struct ContentType<Curve> : PlainContent<Curve> {
  static void Read(Curve& field, const Json& value, ContentReader& reader);
};

}  // namespace kestrune
