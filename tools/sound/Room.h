#pragma once

#include "tools/sound/Samples.h"

namespace kestrune {

// The echo of a room, dry sound included. `side` makes the left and the right ear differ. A loop is heard twice, so
// that the echo of its end lies over its beginning.
Samples AddRoom(const Samples& sound, double amount, int side, bool isLoop);

}  // namespace kestrune
