#pragma once

#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct EventQuestData : TableData {
  static constexpr TableType Table = TableType::EventQuest;
  COLUMN(0, int, ID);
  COLUMN(1, int, DescrKey);
  COLUMN(2, int, Dest);
  COLUMN(3, int, RewardKey);
  COLUMN(4, int, RewardCount);
  // The spend event, and with it the tickets that count: 0 skill, 1 coworker, 2 relic.
  COLUMN(5, int, Type);
  COLUMN(6, int, Step);

  int StepClearReward = 0;

  void Complete() { StepClearReward = Step; }
};

}  // namespace kestrune
