#pragma once

namespace kestrune {

// The arena of a game that has booted, through its buttons.
namespace ArenaPlay {

void OpenLobby();
// From the lobby against the first opponent. Ends when the time runs: no hero can be hurt, and the player's would win.
void StartFight();

}  // namespace ArenaPlay

}  // namespace kestrune
