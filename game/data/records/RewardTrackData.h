#pragma once

#include "game/data/TableData.h"
#include "game/data/records/Pairs.h"

namespace kestrune {

// One step of a pass or fund: what everybody gets, and what only its buyers get.
struct RewardTrackData : TableData {
  COLUMN(0, int, ID);
  COLUMN(1, TableArray<int>, FreeReward);
  COLUMN(2, TableArray<int>, FreeRewardCnt);
  COLUMN(3, TableArray<int>, PremiumReward);
  COLUMN(4, TableArray<int>, PremiumRewardCnt);

  // Copies of the counts above; rewards are paid from these.
  TableArray<int> FreeRewardCntVal, PremiumRewardCntVal;

  void Complete() {
    PairUp(FreeReward, FreeRewardCnt);
    PairUp(PremiumReward, PremiumRewardCnt);
    FreeRewardCntVal = FreeRewardCnt;
    PremiumRewardCntVal = PremiumRewardCnt;
  }
};

}  // namespace kestrune
