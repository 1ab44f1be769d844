#pragma once

#include "engine/scene/Ref.h"
#include "engine/scene/Routine.h"

namespace kestrune {

// Guides the player to the building that the present step of the tutorial introduces, and through its first use.
Routine TownTutorial(Ref<class TownMap> map);

}  // namespace kestrune
