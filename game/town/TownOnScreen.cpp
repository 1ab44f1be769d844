#include "game/app/Pending.h"
#include "game/rules/OnScreen.h"

namespace kestrune {

void OnScreen::RefreshTownTickets() {
  PENDING();
}

void OnScreen::RefreshTownBoosts() {
  PENDING();
}

}  // namespace kestrune
