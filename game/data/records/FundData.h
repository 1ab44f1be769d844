#pragma once

#include "game/data/TableType.h"
#include "game/data/records/RewardTrackData.h"

namespace kestrune {

// The `ID` is a fund level.
struct FundData : RewardTrackData {
  static constexpr TableType Tables[] = {TableType::RubyFund, TableType::DragonFruitFund, TableType::BoxFund};
  using RewardTrackData::VisitColumn;
  // The fund experience that completes this level.
  COLUMN(5, int, ExpVal);
};

struct RubyFundData : FundData {
  static constexpr TableType Table = TableType::RubyFund;
};
struct DragonFruitFundData : FundData {
  static constexpr TableType Table = TableType::DragonFruitFund;
};
struct BoxFundData : FundData {
  static constexpr TableType Table = TableType::BoxFund;
};

}  // namespace kestrune
