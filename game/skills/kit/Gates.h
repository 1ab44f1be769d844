#pragma once

#include "engine/base/Vector.h"

namespace kestrune {

// Where to come down or appear: the place or, beyond a closed gate of the current section, the nearest one before it.
Vec3 InsideGates(Vec3 place);

}  // namespace kestrune
