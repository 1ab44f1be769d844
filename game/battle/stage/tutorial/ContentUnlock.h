#pragma once

#include "game/data/Tutorial.h"

namespace kestrune {

// Takes a step of the tutorial that only announces new content: a banner, then a hand that flies to its button. False
// for any other step.
bool AnnounceContent(Tutorial step);

}  // namespace kestrune
