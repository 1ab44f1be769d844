#pragma once

#include "game/data/TransformationData.h"

namespace kestrune {

// The entry of a dragon. Throws for a number that no dragon has.
const TransformationDataContainer& DragonEntry(int dragonIdx);
const TransformationDataContainer& CurrentDragon();
// False for a dragon that the table keeps out of every list.
bool IsDragonListed(const TransformationDataContainer& dragon);
bool OwnsDragon(const TransformationDataContainer& dragon);

}  // namespace kestrune
