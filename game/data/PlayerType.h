#pragma once

#include "engine/scene/Enum.h"

namespace kestrune {

// The kinds of battle units.
ENUM(PlayerType, Boss, Elite, Normal, AttackObject, Object, Player, Summon, Coworker, Crystal, SummonObject);

}  // namespace kestrune
