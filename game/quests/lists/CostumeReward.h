#pragma once

#include "engine/scene/Ref.h"

namespace kestrune {

bool OwnsCostume(int id);
// Null for an unknown one.
Ref<class Sprite> CostumeIcon(int id);

// Gives the costume at the end of a line of quests, shows it, and saves. The change of combat power is shown when the
// reward window closes.
void ClaimCostume(int id);

}  // namespace kestrune
