#pragma once

#include "server/GameServer.h"
#include "server/TestControl.h"

namespace kestrune {

inline constexpr int EventSeconds = 14 * 86400;
// From the clock's usual start.
inline constexpr int UntilAnEventStarts = 21 * 3600 + 20 * EventSeconds;

// Sets a booted game's server to so many seconds after the start of one of its two-week events. The clock's usual start
// will not do: it lies before the dates that a new player's state holds, so the game would take up no event.
inline void SetEventClock(GameServer& server, int seconds) {
  server.Control().SetClockOffset(UntilAnEventStarts + seconds);
}

}  // namespace kestrune
