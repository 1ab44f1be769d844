#pragma once

#include "game/skills/kit/Guards.h"

namespace kestrune {

// For half a second the common opponents within the radius of a unit are held and dragged toward it.
Routine PullEnemies(Player& caster, SameUnit center, float radius, float speed);

}  // namespace kestrune
