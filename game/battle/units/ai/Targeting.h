#pragma once

#include <vector>

#include "game/battle/units/Player.h"

namespace kestrune::ai {

// Two places are this near, or nearer.
bool IsWithin(const Player& unit, Vec3 place, float range);
// The target is there and can be hit.
bool HasTarget(const Player& unit);

// The other side: opponents in the arena count for steps that know it, else the enemies of the present section.
const std::vector<Ref<Player>>& Opponents(const Player& unit, bool knowsArena);
// Enemies of another section than the present one wait for their turn.
bool WaitsForItsSection(const Player& unit);

// The nearest of them that can be hit. Enemies see only as far as their FindRange; a follower far from its leader takes
// its leader's target.
Ref<Player> FindTargetInRange(const Player& unit, const std::vector<Ref<Player>>& opponents);
// The nearest one anywhere.
Ref<Player> FindNearestTarget(const Player& unit);

// One kind sleeps, and cannot be hurt, until it has seen somebody.
void WakeUp(Player& unit);

}  // namespace kestrune::ai
