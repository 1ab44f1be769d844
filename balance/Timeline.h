#pragma once

#include "balance/Day.h"

namespace kestrune::Timeline {

void PrintHeading();
// The day's line, with the state of the running game. Battles read as won:lost.
void Print(const Day& day);

}  // namespace kestrune::Timeline
