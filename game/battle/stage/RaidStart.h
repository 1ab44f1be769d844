#pragma once

#include <string>

#include "engine/scene/Ref.h"
#include "engine/scene/Routine.h"

// What the starts of all battles but the normal stages share.

namespace kestrune {

class StageManager;

// Loads the map, with its first section as the current one.
void OpenRaidMap(StageManager& stage, const std::string& path);
// Ends when the player has eaten or declined. While the player is away, the fight begins without a dish. The world boss
// waits for him, because idle time runs only in the scenes "Stage" and "Village".
Routine ChooseDish();
// Where there is a dish to choose, both sides stand still until it is chosen and eaten.
Routine OfferDish(Ref<StageManager> stage);

}  // namespace kestrune
