/*
 * Describes a daily quest: its type, its goal, its reward and the points it adds. Five quests of
 * 20 points would bring the gauge to its end.
 */
#pragma once

#include "engine/scene/Enum.h"
#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

ENUM(DailyQuestType, KillEnemy, OpenBox, UseSkillTicket, UseCoworkerTicket, UseRelicTicket, UseSwordRuneTicket,
     DungeonClear1, DungeonClear2, DungeonClear3, DungeonClear4, DungeonClear5, WorldBossPlay, ArenaPlay, Fishing,
     DragonTrip, Cook, GachaRune, RuneDecompose);

struct DailyQuestData : TableData {
  static constexpr TableType Table = TableType::DailyQuest;
  COLUMN(0, int, ID);
  COLUMN(1, DailyQuestType, QuestType);
  COLUMN(2, int, NameKey);
  COLUMN(3, int, Destination);
  // By the ranges of RewardKey, 700003 would be a Dragon with the id 2.
  COLUMN(4, int, RewardKey);
  COLUMN(5, int, RewardCount);
  // Points for the gauge that ends at 100.
  COLUMN(6, int, ClearPoint);
};

}  // namespace kestrune
