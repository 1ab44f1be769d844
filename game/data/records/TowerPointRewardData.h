#pragma once

#include "game/data/TableArray.h"
#include "game/data/TableData.h"
#include "game/data/TableType.h"
#include "game/data/records/Pairs.h"

namespace kestrune {

struct TowerPointRewardData : TableData {
  static constexpr TableType Table = TableType::TowerPointReward;
  COLUMN(0, int, ID);
  COLUMN(1, TableArray<int>, Rewards);
  COLUMN(2, TableArray<int>, RewardCounts);
  COLUMN(3, int, DestPoint);

  // A copy of RewardCounts; rewards are paid from this one.
  TableArray<int> RewardCountsVal;

  void Complete() {
    PairUp(Rewards, RewardCounts);
    RewardCountsVal = RewardCounts;
  }
};

}  // namespace kestrune
