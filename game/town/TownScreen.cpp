/*
 * Turns frames into ticks of the game's clock for the building screens, and routes their closing
 * to the window that holds them.
 */
#include "game/town/TownScreen.h"

#include <utility>

#include "game/town/TownClock.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

REGISTER(TownScreen);

void TownScreen::OnFrame() {
  // A jump of several seconds between two frames gives one tick, not several.
  if (const std::int64_t now = TownClock::Now(); std::exchange(lastTick, now) != now) OnTick();
}

void TownScreen::Close() {
  ContentUI::Instance().DeactivateTown();
}

}  // namespace kestrune
