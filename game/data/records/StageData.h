#pragma once

#include "game/data/TableArray.h"
#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct StageData : TableData {
  static constexpr TableType Table = TableType::Stage;
  COLUMN(0, int, StageID);
  // The level of the enemies in each section.
  COLUMN(1, TableArray<int>, SectionLevel);
  COLUMN(2, int, MapIdx);
};

}  // namespace kestrune
