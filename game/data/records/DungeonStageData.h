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

  // Copies of the columns above; rewards are paid from these.
  TableArray<int> RewardKeys, RewardCountVal, RewardModVal;
  // Nothing uses it.
  int DungeonMaxLevel = 0;

  void Complete() {
    PairUp(RewardKey, RewardCount);
    RewardKeys = RewardKey;
    RewardCountVal = RewardCount;
    RewardModVal = RewardMOD;
  }
};

}  // namespace kestrune
