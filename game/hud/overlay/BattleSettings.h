#pragma once

#include "engine/base/Setting.h"

namespace kestrune {

// The speeds and the zoom that the player chose, each from 1 to 3. Read them with Get(1).
namespace BattleSettings {

inline constexpr Setting<int> PVPTimeScale{"PVPTimeScale"}, PVPCamMod{"PVPCamMod"},
    DungeonTimeScale{"DungeonTimeScale"}, TowerTimeScale{"TowerTimeScale"};

}  // namespace BattleSettings

}  // namespace kestrune
