#pragma once

namespace kestrune {

// The arena of a game that has booted, through its buttons.
namespace ArenaPlay {

void OpenLobby();
// In the lobby, starts a fight against the first opponent, and returns when its timer runs. Neither hero can be hurt;
// the player's has more health, so he wins when the time is up.
void StartFight();

}  // namespace ArenaPlay

}  // namespace kestrune
