/*
 * Passes refresh requests on to the town map, and drops them while no map is shown.
 */
#include "game/rules/OnScreen.h"
#include "game/town/village/TownMap.h"

namespace kestrune {

void OnScreen::RefreshTownTickets() {
  if (TownMap* map = TownMap::Shown()) map->Refresh();
}

void OnScreen::RefreshTownBoosts() {
  if (TownMap* map = TownMap::Shown()) map->CheckBoostNotices();
}

}  // namespace kestrune
