#pragma once

#include <optional>
#include <span>

#include "game/skills/kit/Victims.h"

namespace kestrune {

enum class Ties { FirstWins, LastWins };

// How crowded a position is: each unit counts 1 on the spot, falling to 0 at the falloff distance.
float Density(Vec2 position, std::span<const Vec2> units, float falloff);
// The position of the unit that stands in the thickest crowd of them; nothing when there are none.
std::optional<Vec3> DensestPosition(const Victims& units, float falloff, Ties ties = Ties::FirstWins);

}  // namespace kestrune
