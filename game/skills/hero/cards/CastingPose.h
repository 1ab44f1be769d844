#pragma once

#include "game/skills/kit/Guards.h"

namespace kestrune {

// The caster stands still in its casting pose, without AI and target, until the guard ends.
[[nodiscard]] Finally HoldCastingPose(Player& caster);

}  // namespace kestrune
