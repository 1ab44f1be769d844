/*
 * Describes a guild dungeon: its boss, the recommended power and the rewards as two lists.
 */
#pragma once

#include "game/data/TableArray.h"
#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct GuildDungeonData : TableData {
  static constexpr TableType Table = TableType::GuildDungeon;
  COLUMN(0, int, ID);
  COLUMN(1, int, NameKey);
  // The two reward lists are not matched in length here, so an index valid in one need not be
  // valid in the other.
  COLUMN(2, TableArray<int>, RewardKey);
  COLUMN(3, TableArray<int>, RewardCount);
  COLUMN(4, int, BossCharacterKey);
  COLUMN(5, int, RecommendPower);
};

}  // namespace kestrune
