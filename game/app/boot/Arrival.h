#pragma once

#include "engine/scene/Event.h"

namespace kestrune {

// What the boot does for a player whose state and clock are there, before it leads into the game.
struct Arrival {
  // Reports the login, asks for the guild, fills the main screen and brings quests and events up to date.
  static void Prepare();
  // Whether the player has been through the opening, or is past level 1 without it.
  static bool IsReturning();
  // The reward for the time away and the word about restored purchases, as far as they are due.
  static Action ChooseNotice();
};

}  // namespace kestrune
