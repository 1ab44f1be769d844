#pragma once

#include "game/data/TableArray.h"
#include "game/data/TableData.h"
#include "game/data/TableType.h"
#include "game/data/records/Pairs.h"

namespace kestrune {

struct TotalSpendRewardData : TableData {
  static constexpr TableType Table = TableType::TotalSpendReward;
  // Older files have no event type.
  static constexpr int NeededCells = 5;
  COLUMN(0, int, ID);
  COLUMN(1, int, NameKey);
  COLUMN(2, TableArray<int>, ItemListVal);
  COLUMN(3, TableArray<int>, ItemCntVal);
  // In units of the price of the first product.
  COLUMN(4, int, SpendPoint);
  COLUMN(5, int, EventType);

  // Copies of ItemListVal and ItemCntVal; rewards are paid from these.
  TableArray<int> ItemList, ItemCnt;

  void Complete() {
    ItemList = ItemListVal;
    ItemCnt = ItemCntVal;
    PairUp(ItemList, ItemCnt);
  }
};

}  // namespace kestrune
