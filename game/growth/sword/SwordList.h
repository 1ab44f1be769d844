#pragma once

#include "game/data/DragonSwordData.h"

namespace kestrune {

// The entry of a sword. Throws for a number that no sword has.
const DragonSwordDataContainer& SwordEntry(int swordIdx);
// The equipped sword, or the first one while none is.
const DragonSwordDataContainer& ShownSword();
// Normal swords unlock with the sword level, event swords when the player receives them.
bool IsSwordUnlocked(const DragonSwordDataContainer& sword);
Ref<class Sprite> SwordIcon(const DragonSwordDataContainer& sword);

}  // namespace kestrune
