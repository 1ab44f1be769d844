/*
 * Holds the items of an event with their counts, and reports a row in which an item lacks its
 * count.
 */
#pragma once

#include "game/data/TableArray.h"
#include "game/data/TableData.h"
#include "game/data/TableType.h"
#include "game/data/records/Pairs.h"

namespace kestrune {

struct LinkEventData : TableData {
  static constexpr TableType Table = TableType::LinkEvent;
  COLUMN(0, int, ID);
  COLUMN(1, TableArray<int>, ItemList);
  COLUMN(2, TableArray<int>, ItemCnt);

  // Surplus counts are dropped: 2 items with 3 counts keep 2 and give true, while 3 items with 2
  // counts give false.
  bool Complete() { return PairStrictly(ItemList, ItemCnt); }
};

}  // namespace kestrune
