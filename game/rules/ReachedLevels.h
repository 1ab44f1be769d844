#pragma once

namespace kestrune {

// The seven-day quests of the open days take up levels that were reached before their day.
void CountReachedLevels();

}  // namespace kestrune
