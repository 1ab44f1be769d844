#pragma once

#include "game/data/TableData.h"
#include "game/data/TableType.h"
#include "game/data/records/Pairs.h"

namespace kestrune {

// Each membership has a table of one row, stored under the key 0.
struct MembershipData : TableData {
  COLUMN(0, TableArray<int>, BuyReward);
  COLUMN(1, TableArray<int>, BuyRewardCnt);
  COLUMN(2, int, DailyRuby);

  // A copy of BuyRewardCnt, for the windows that show the goods.
  TableArray<int> BuyRewardCntVal;

  void Complete() {
    PairUp(BuyReward, BuyRewardCnt);
    BuyRewardCntVal = BuyRewardCnt;
  }
};

struct DungeonMembershipData : MembershipData {
  using MembershipData::VisitColumn;
  COLUMN(3, int, DungeonMaxKey1);
  COLUMN(4, int, DungeonMaxKey2);
  COLUMN(5, int, DungeonMaxKey3);
  COLUMN(6, int, DungeonMaxKey4);
  COLUMN(7, int, DungeonMaxKey5);
  // Stars that the purchase adds.
  COLUMN(8, int, StartCount);
};

struct MembershipData1 : DungeonMembershipData {
  static constexpr TableType Table = TableType::Membership1;
};

struct MembershipData2 : DungeonMembershipData {
  static constexpr TableType Table = TableType::Membership2;
};

struct MembershipData3 : MembershipData {
  static constexpr TableType Table = TableType::Membership3;
  using MembershipData::VisitColumn;
  COLUMN(3, int, MaxFishing);
  COLUMN(4, int, MaxLumbery);
  COLUMN(5, int, MaxCook);
  // Both are percent.
  COLUMN(6, float, FishingReward);
  COLUMN(7, float, FarmReward);
  COLUMN(8, int, StartCount);
};

// Frees the player from advertisements.
struct MembershipData4 : MembershipData {
  static constexpr TableType Table = TableType::Membership4;
  using MembershipData::VisitColumn;
  COLUMN(3, int, StartCount);
};

}  // namespace kestrune
