#pragma once

#include <string>

#include "engine/scene/Ref.h"
#include "engine/scene/Routine.h"

// What the starts of the battles outside the stage road share.

namespace kestrune {

class StageManager;

// Loads the map, with its first section as the current one.
void OpenRaidMap(StageManager& stage, const std::string& path);
// Where there is a dish to choose, both sides stand still until it is chosen and eaten.
Routine OfferDish(Ref<StageManager> stage);

}  // namespace kestrune
