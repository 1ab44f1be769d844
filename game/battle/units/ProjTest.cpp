#include "game/battle/units/ProjTest.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/draw/Units.h"

namespace kestrune {

REGISTER(ProjTest);

void ProjTest::Draw(Painter& painter) {
  constexpr int Side = 128;
  const Transform2 toWorld = object->ToWorld() * Transform2::Make({-1, -1}, 0, Vec2{1, 1} / UnitsPerWorldUnit);
  const float half = std::min(angle / 2, 90.0f) * std::numbers::pi_v<float> / 180;
  if (half <= 0) return;
  for (float y = 0; y < std::min(radius, float(Side)); ++y) {
    const float left = y / std::tan(half), right = std::min(std::sqrt(radius * radius - y * y), float(Side));
    if (left < right) painter.DrawArea(toWorld, {{left, y}, {right, y + 1}}, {0, 0, 1, 1});
  }
}

}  // namespace kestrune
