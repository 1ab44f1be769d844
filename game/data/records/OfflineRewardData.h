#pragma once

#include <cstdint>
#include <utility>

#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct OfflineRewardData : TableData {
  static constexpr TableType Table = TableType::OfflineReward;
  COLUMN(0, int, ID);
  COLUMN(1, int, ItemKey);
  COLUMN(2, int, Count);
  // Added to `Count` for each section that lies behind the player.
  COLUMN(3, float, StageMOD);
  // Seconds of one payout period.
  COLUMN(4, int, RewardTime);
  COLUMN(5, std::int64_t, MaxTime);

  bool Complete() const { return std::in_range<int>(MaxTime); }
};

}  // namespace kestrune
