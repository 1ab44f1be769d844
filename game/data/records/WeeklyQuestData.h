#pragma once

#include "engine/scene/Enum.h"
#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

// DungeonLevel2 and DungeonLevel3 share a number, which players have in their saved quests.
ENUM(WeeklyQuestType, KillEnemy, OpenBox, UseSkillTicket, UseCoworkerTicket, UseRelicTicket, UseSwordRuneTicket,
     DungeonClear1, DungeonClear2, DungeonClear3, DungeonClear4, DungeonClear5, CharacterLevel, BoxLevel, EquipMagic,
     EquipFine, EquipRare, EquipSuperior, DungeonLevel1, DungeonLevel2, DungeonLevel3 = 18, DungeonLevel4,
     DungeonLevel5, UseTotem, UseSkill, PlayLumbery, Login, AllClear, ArenaPlay);

struct WeeklyQuestData : TableData {
  static constexpr TableType Table = TableType::WeeklyQuest;
  COLUMN(0, int, ID);
  COLUMN(1, WeeklyQuestType, QuestType);
  COLUMN(2, int, NameKey);
  COLUMN(3, int, Destination);
  COLUMN(4, int, RewardKey);
  COLUMN(5, int, RewardCount);
  // The day from which the quest is open, counted from 1.
  COLUMN(6, int, Day);
};

}  // namespace kestrune
