#pragma once

#include <string_view>

#include "game/data/TableArray.h"
#include "game/data/TableData.h"
#include "game/data/TableType.h"
#include "game/data/records/Pairs.h"

namespace kestrune {

struct IAPData : TableData {
  static constexpr TableType Table = TableType::IAP;
  COLUMN(0, int, ID);
  COLUMN(1, std::string_view, Google_PID);
  COLUMN(2, std::string_view, Apple_PID);
  COLUMN(3, TableArray<int>, ItemList);
  COLUMN(4, TableArray<int>, ItemListCount);
  // 1 daily, 2 weekly, 3 monthly packages, 4 single offers, 5 roulette, 12 costume tickets, from 101 spend events.
  COLUMN(5, int, Type);
  COLUMN(6, int, IdxByType);
  COLUMN(7, int, NameKey);
  COLUMN(8, int, LimitCount);
  COLUMN(9, int, Valuation);
  COLUMN(10, int, ProductType);
  COLUMN(11, std::string_view, NPID);
  COLUMN(12, std::string_view, ProductIdx);
  // Below 0 there is no headline picture.
  COLUMN(13, int, AssetIdx);
  COLUMN(14, int, SortOrder);
  COLUMN(15, int, Price);

  // A copy of ItemListCount, for the windows that show the goods.
  TableArray<int> ItemListCountVal;

  void Complete() {
    PairUp(ItemList, ItemListCount);
    ItemListCountVal = ItemListCount;
  }
};

}  // namespace kestrune
