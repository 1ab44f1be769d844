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

  // What the rewards are paid from.
  TableArray<int> RewardKeys, RewardCountVal, RewardModVal;
  int DungeonMaxLevel = 0;

  void Complete() {
    PairUp(RewardKey, RewardCount);
    RewardKeys = RewardKey;
    RewardCountVal = RewardCount;
    RewardModVal = RewardMOD;
  }
};

}  // namespace kestrune
