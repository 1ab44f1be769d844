#pragma once

#include "engine/base/Vector.h"

namespace kestrune {

// The world and the interface share one space and one tree. Widgets are measured in interface units, below a canvas
// that is scaled down by this number; one pixel of a sprite is one interface unit.
constexpr float UnitsPerWorldUnit = 64;

// The layout that the interface is made for: 11.25 world units wide.
constexpr Vec2 ReferenceSize{720, 1280};

}  // namespace kestrune
