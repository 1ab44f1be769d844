#include "game/app/places/WindowSteps.h"

namespace kestrune::Steps {

const PlaceStep CloseDungeonList, CloseTower, CloseGuildBoss, CloseGuildDungeon, CloseArena, CloseTown;
const PlaceStep CloseAllWindows, HideWindowLayer, MakeTownWindow, MakeGuildWindows;

PlaceStep Offers(bool) {
  return {};
}
void RemindOfFirstBuy(Root&) {}

}  // namespace kestrune::Steps
