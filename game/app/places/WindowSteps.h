#pragma once

#include "game/app/places/PlaceChange.h"

// What a change of place does to the content windows.

namespace kestrune::Steps {

// Each closes the window from which the player set out.
extern const PlaceStep CloseDungeonList, CloseTower, CloseGuildBoss, CloseGuildDungeon, CloseArena, CloseTown;
extern const PlaceStep CloseAllWindows, HideWindowLayer;

// The windows of the town and of the guild are made at the first visit, and stay.
extern const PlaceStep MakeTownWindow, MakeGuildWindows;

// The first purchase is offered on reaching stage 10, and guests are asked from there on to link an account.
PlaceStep Offers(bool isDungeon);
// The second and last offer, for a player who was sent back to the previous stage.
void RemindOfFirstBuy(Root& root);

}  // namespace kestrune::Steps
