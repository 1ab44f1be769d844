#pragma once

namespace kestrune {

// Makes the seven-day quests whose day has come count the levels that the player has already reached.
void CountReachedLevels();

}  // namespace kestrune
