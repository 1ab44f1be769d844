#pragma once

#include <vector>

#include "engine/base/Vector.h"

namespace kestrune {

class Object;

// The points of a cast line in its own space, from its origin to the target; `lift` pulls its middle aside.
std::vector<Vec2> CalculateBezierPoints(const Object& line, const Object& target, Vec2 lift, int resolution);

// Perlin noise: smooth, and between 0 and 1. The arguments are doubles: one may be a clock that has run for weeks.
float PerlinNoise(double x, double y);

}  // namespace kestrune
