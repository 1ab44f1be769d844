#pragma once

#include "game/data/TableArray.h"
#include "game/data/TableData.h"
#include "game/data/TableType.h"
#include "game/data/records/Pairs.h"

namespace kestrune {

struct TowerStageData : TableData {
  static constexpr TableType Table = TableType::TowerStage;
  COLUMN(0, int, Floor);
  COLUMN(1, TableArray<int>, EnemyKeys);
  COLUMN(2, int, StageLevel);
  COLUMN(3, TableArray<int>, RewardKey);
  COLUMN(4, TableArray<int>, RewardCount);
  COLUMN(5, int, MapKey);
  // The two enemies that the lobby shows.
  COLUMN(6, TableArray<int>, SignatureEnemyKeys);

  // A line with fewer counts than rewards is bad.
  bool Complete() { return PairStrictly(RewardKey, RewardCount); }
};

}  // namespace kestrune
