#pragma once

namespace kestrune {

// The player's name, wherever the main screen and its overlay show it.
void ShowNickname();

}  // namespace kestrune
