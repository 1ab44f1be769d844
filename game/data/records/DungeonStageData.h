#pragma once

#include "game/data/TableArray.h"
#include "game/data/TableData.h"
#include "game/data/TableType.h"
#include "game/data/records/Pairs.h"

namespace kestrune {

struct DungeonStageData : TableData {
  static constexpr TableType Table = TableType::DungeonStage;
  COLUMN(0, int, StageID);
  COLUMN(1, TableArray<int>, RewardKey);
  COLUMN(2, TableArray<int>, RewardCount);
  COLUMN(3, TableArray<int>, RewardMOD);

  void Complete() { PairUp(RewardKey, RewardCount); }
};

}  // namespace kestrune
