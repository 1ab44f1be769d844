#pragma once

#include "game/battle/units/Player.h"

namespace kestrune::ai {

// Where a hero strikes its target: the nearer side of its body or, where nobody gets to, its centre.
Vec3 GetNearestTargetHitPosition(const Player& hero, const Player& target);
// The nearest opponent that can be hit; null while the hero is steered.
Ref<Player> FindHeroTarget(const Player& hero, bool knowsArena);

}  // namespace kestrune::ai
