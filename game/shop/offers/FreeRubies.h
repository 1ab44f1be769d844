#pragma once

#include "game/rules/Contents.h"

namespace kestrune {

// Pays and shows the rubies that an offer gives away once a day, unless its counter says that they have been taken.
void ClaimFreeRubies(int& claimsToday, Contents source);
// The same for an amount that the remote configuration does not set.
void ClaimFreeRubies(int& claimsToday, Contents source, int amount);

}  // namespace kestrune
