#pragma once

#include "game/data/TableArray.h"
#include "game/data/TableData.h"
#include "game/data/TableType.h"
#include "game/data/records/Pairs.h"

namespace kestrune {

struct EquipmentStepUpData : TableData {
  static constexpr TableType Table = TableType::EquipmentStepUp;
  COLUMN(0, int, ID);
  COLUMN(1, int, Type);
  COLUMN(2, TableArray<int>, ItemList);
  COLUMN(3, TableArray<int>, ItemCount);
  COLUMN(4, int, IAPDataKey);

  // A copy of ItemCount; rewards are paid from this one.
  TableArray<int> ItemListCountVal;

  void Complete() {
    PairUp(ItemList, ItemCount);
    ItemListCountVal = ItemCount;
  }
};

}  // namespace kestrune
