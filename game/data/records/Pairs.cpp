/*
 * Fits an item list and its count list to each other, so that one index can serve both. The two
 * functions differ in which list gives way and in how they report a mismatch.
 */
#include "game/data/records/Pairs.h"

#include "engine/base/Log.h"

namespace kestrune {

// Shortens `items` in place and leaves `counts` alone, even when it is longer. 3 items with 2
// counts become 2 items and a warning; 2 items with 3 counts stay as they are.
void PairUp(TableArray<int>& items, TableArray<int> counts) {
  if (items.size() <= counts.size()) return;
  // Logged before the cut, while `items` still has its old size.
  Log::Warning("A table has {} items but {} counts", items.size(), counts.size());
  items = items.First(counts.size());
}

// Here the counts give way. `First` has nothing to add to a list that is too short, so its size
// stays below that of `items` and the comparison fails. An empty item list empties the counts and
// gives true.
bool PairStrictly(TableArray<int> items, TableArray<int>& counts) {
  counts = counts.First(items.size());
  return counts.size() == items.size();
}

}  // namespace kestrune
