/*
 * Ties a number of ClearPoint to a reward, given as a key and a count.
 */
#pragma once

#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct DailyQuestPointRewardData : TableData {
  static constexpr TableType Table = TableType::DailyQuestPointReward;
  COLUMN(0, int, ID);
  COLUMN(1, int, ClearPoint);
  COLUMN(2, int, RewardKey);
  COLUMN(3, int, RewardCount);
};

}  // namespace kestrune
