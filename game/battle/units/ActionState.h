#pragma once

#include "engine/scene/Enum.h"

namespace kestrune {

// What a unit is doing.
ENUM(ActionState, None, Idle, Move, Attack, Skill, Dead, Stun);

}  // namespace kestrune
