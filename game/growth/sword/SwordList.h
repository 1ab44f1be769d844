#pragma once

#include "game/data/DragonSwordData.h"

namespace kestrune {

// The entry of a sword. Throws for a number that no sword has.
const DragonSwordDataContainer& SwordEntry(int swordIdx);
// The equipped sword, or the first one while none is.
const DragonSwordDataContainer& ShownSword();
// By the sword level; an event sword by its reward.
bool IsSwordUnlocked(const DragonSwordDataContainer& sword);
Ref<class Sprite> SwordIcon(const DragonSwordDataContainer& sword);

}  // namespace kestrune
