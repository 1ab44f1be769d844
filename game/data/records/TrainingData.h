#pragma once

#include "game/data/TableArray.h"
#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct TrainingData : TableData {
  static constexpr TableType Table = TableType::Training;
  COLUMN(0, int, Level);
  COLUMN(1, int, MaxLevel);
  COLUMN(2, TableArray<float>, StatMods);
  COLUMN(3, int, BaseCash);
  COLUMN(4, int, CashMod);
  COLUMN(5, int, UnlockLevel);
  // Minutes until the next training level opens.
  COLUMN(6, int, TrainingPeriod);
};

}  // namespace kestrune
