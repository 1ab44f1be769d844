#pragma once

#include <string>

#include "engine/scene/Ref.h"
#include "engine/scene/Routine.h"

// What the starts of the battles outside the stage road share.

namespace kestrune {

class StageManager;

// Loads the map, with its first section as the current one.
void OpenRaidMap(StageManager& stage, const std::string& path);
// Ends when the player has eaten or declined. Where the screen saves power, a fight begins without one who is away.
Routine ChooseDish();
// Where there is a dish to choose, both sides stand still until it is chosen and eaten.
Routine OfferDish(Ref<StageManager> stage);

}  // namespace kestrune
