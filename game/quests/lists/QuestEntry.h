#pragma once

#include <string>

#include "engine/scene/Ref.h"
#include "game/rules/RewardSum.h"

namespace kestrune {

// One quest as a list shows it, whatever family it belongs to.
struct QuestEntry {
  int id = 0;
  // A localised text; its {0} is the destination.
  int titleText = 0;
  int progress = 0, destination = 0;
  bool claimed = false;
  // A row of the item table.
  int rewardKey = 0, rewardCount = 0;
  int clearPoint = 0;
  // "Opens at level 30", while the content that the quest needs is locked; else empty.
  std::string opensAt = "";

  bool IsComplete() const { return progress >= destination; }
  bool CanGetReward() const { return !claimed && IsComplete(); }
  bool IsLocked() const { return !claimed && !IsComplete() && !opensAt.empty(); }
};

// The picture of that row; null for an unknown one.
Ref<class Sprite> ItemIcon(int rewardKey);

}  // namespace kestrune
