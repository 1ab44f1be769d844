#pragma once

#include <vector>

#include "game/battle/units/Player.h"

namespace kestrune::ai {

bool IsWithin(const Player& unit, Vec3 place, float range);
// The target is there and can be hit.
bool HasTarget(const Player& unit);

// The units of the other side. Without `knowsArena` the player's side finds only the enemies of the current section,
// even in the arena.
const std::vector<Ref<Player>>& Opponents(const Player& unit, bool knowsArena);
// Enemies of another section than the present one wait for their turn.
bool WaitsForItsSection(const Player& unit);

// The nearest of them that can be hit. Enemies see only as far as their FindRange; a follower far from its leader takes
// its leader's target.
Ref<Player> FindTargetInRange(const Player& unit, const std::vector<Ref<Player>>& opponents);
// The nearest one anywhere.
Ref<Player> FindNearestTarget(const Player& unit);

// Wakes the dozing bombling, which sleeps until it has a target. Does nothing for other units.
void WakeUp(Player& unit);

}  // namespace kestrune::ai
