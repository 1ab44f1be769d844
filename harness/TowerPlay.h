#pragma once

#include "engine/scene/Routine.h"

namespace kestrune {

class TowerFloorResult;
class TowerPopup;

// The tower of a game that has booted, through its buttons.
namespace TowerPlay {

TowerPopup& Lobby();
TowerFloorResult& Result();
// Ends when the server has told the player's next floor.
Routine OpenLobby();
// From the lobby into its challenge floor.
void PressStart();
// Ends when the fight of that floor has begun. A dish is declined; neither hero nor enemies will fall.
Routine FloorStart(int floor);

}  // namespace TowerPlay

}  // namespace kestrune
