#include "game/skills/kit/Density.h"

#include "game/skills/kit/Geometry.h"

namespace kestrune {

float Density(Vec2 position, std::span<const Vec2> units, float falloff) {
  float density = 0;
  for (const Vec2 other : units)
    if (const float square = (other - position).LengthSquared(); square < falloff * falloff)
      density += 1 - std::sqrt(square) / falloff;
  return density;
}

std::optional<Vec3> DensestPosition(const Victims& units, float falloff, Ties ties) {
  static std::vector<Vec2> positions;
  positions.clear();
  for (const Player& unit : units) positions.push_back(PositionOf(unit));

  std::optional<Vec3> densest;
  float best = 0;
  for (const Vec2 position : positions) {
    const float density = Density(position, positions, falloff);
    if (ties == Ties::FirstWins ? density <= best : density < best) continue;
    best = density;
    densest = position;
  }
  return densest;
}

}  // namespace kestrune
