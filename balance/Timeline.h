#pragma once

#include "balance/Day.h"

namespace kestrune {
class StageManager;
}

namespace kestrune::Timeline {

void PrintHeading();
// The day's line, with the state of the running game. Battles read as won:lost.
void Print(const Day& day);
// How close the fight that has just been decided was.
void PrintFight(const StageManager& stage, Battle battle, bool isWon, double seconds, double heroHealth);

}  // namespace kestrune::Timeline
