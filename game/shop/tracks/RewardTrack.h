#pragma once

#include <cstdint>
#include <vector>

#include "game/app/Root.h"
#include "game/data/TableType.h"
#include "game/rules/ItemData.h"
#include "game/state/UserData.h"

namespace kestrune {

struct RewardTrackData;

// A pass or a fund: steps that open with the player's progress, each with a reward for everybody and one for buyers.
// Of each of the two lanes, the state keeps only the highest step that has been claimed.
struct RewardTrack {
  // Finds a track by the asset that makes the player its owner.
  static const RewardTrack& Of(Item asset);

  // In the order of the table.
  std::vector<const RewardTrackData*> Rows() const;
  bool IsOwned() const;
  bool IsReached(int step) const;
  bool HasUnclaimed(int step) const;
  // Grants all that is due in both lanes; empty when nothing is.
  std::vector<ItemData> ClaimAll() const;

  Item Asset;
  TableType Table;
  int UserData::*Progress, UserData::*Owned, UserData::*Claimed, UserData::*PremiumClaimed;
  Contents Source;
  bool (Root::*CanGetReward)() const;
  // Null for a pass.
  std::int64_t (*Exp)(const UserData& user) = nullptr;
};

}  // namespace kestrune
