#pragma once

#include "game/data/StatType.h"

// What runes and the dragon sword's training give only where players are compared: in the arena, the tower and the
// guild dungeon.

namespace kestrune::ArenaBonus {

// In the order of the sword's training.
enum class Flat { ATK = 2, HP, DEF };

bool Applies();
// In percent; 0 in any other place.
float Now(StatType stat);
int Now(Flat stat);
// What the training gives, wherever the hero is.
int Trained(Flat stat);

}  // namespace kestrune::ArenaBonus
