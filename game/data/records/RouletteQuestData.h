/*
 * Describes a quest of the roulette: what to do, how far to go and the item it pays.
 */
#pragma once

#include "engine/scene/Enum.h"
#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

// Not interchangeable with `QuestType`, though many names are the same: `OpenBox` is second here
// and fourth there, so convert by name, not by position.
ENUM(RouletteQuestType, KillEnemy, OpenBox, UseSkillTicket, UseCoworkerTicket, UseRelicTicket, UseSwordRuneTicket,
     DungeonClear1, DungeonClear2, DungeonClear3, DungeonClear4, DungeonClear5, WorldBossPlay, ArenaPlay);

struct RouletteQuestData : TableData {
  static constexpr TableType Table = TableType::RouletteQuest;
  COLUMN(0, int, ID);
  COLUMN(1, RouletteQuestType, QuestType);
  COLUMN(2, int, NameKey);
  COLUMN(3, int, Destination);
  COLUMN(4, int, RewardKey);
  COLUMN(5, int, RewardCount);
};

}  // namespace kestrune
