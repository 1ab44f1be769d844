/*
 * Gives five rank lists their rewards through one shared layout. The base holds the id and the two
 * reward lists and matches them in `Complete`, which the derived types inherit. Each derived type
 * names its table, and the two PVP types add the league that a bracket belongs to.
 */
#pragma once

#include <string_view>

#include "game/data/TableData.h"
#include "game/data/TableType.h"
#include "game/data/records/Pairs.h"

namespace kestrune {

// The reward of one bracket of a rank list.
struct RankRewardData : TableData {
  // The tables that share the columns below; two of them have more, declared in their own types.
  static constexpr TableType Tables[] = {TableType::TowerRankReward, TableType::WorldBossRankReward,
                                         TableType::ConsumeRankReward, TableType::PVPDailyReward,
                                         TableType::PVPWeeklyReward};
  COLUMN(0, int, ID);
  COLUMN(1, TableArray<int>, ItemList);
  COLUMN(2, TableArray<int>, ItemCnt);

  // The items set the length: surplus counts are cut off, and an item without a count makes the
  // result false.
  bool Complete() { return PairStrictly(ItemList, ItemCnt); }
};

struct TowerRankRewardData : RankRewardData {
  static constexpr TableType Table = TableType::TowerRankReward;
};
struct WorldBossRankRewardData : RankRewardData {
  static constexpr TableType Table = TableType::WorldBossRankReward;
};
struct ConsumeRankRewardData : RankRewardData {
  static constexpr TableType Table = TableType::ConsumeRankReward;
};
struct PVPDailyRewardData : RankRewardData {
  static constexpr TableType Table = TableType::PVPDailyReward;
  using RankRewardData::VisitColumn;
  // The inherited columns end at 2, so those of this table start at 3. The using-declaration keeps
  // the inherited overloads from being hidden by the ones added here.
  COLUMN(3, int, LeagueID);
  // Shown for the fourth and later brackets of a league; the first three have pictures.
  COLUMN(4, std::string_view, RankArea);
};
struct PVPWeeklyRewardData : RankRewardData {
  static constexpr TableType Table = TableType::PVPWeeklyReward;
  using RankRewardData::VisitColumn;
  // The same position as in the daily table, but no `RankArea` follows.
  COLUMN(3, int, LeagueID);
};

}  // namespace kestrune
