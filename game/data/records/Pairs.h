#pragma once

#include "game/data/TableArray.h"

namespace kestrune {

// Leaves only the items that have a count.
void PairUp(TableArray<int>& items, TableArray<int> counts);

// Leaves only the counts that have an item; false when an item has none.
bool PairStrictly(TableArray<int> items, TableArray<int>& counts);

}  // namespace kestrune
