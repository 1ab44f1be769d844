/*
 * Describes a quest: what to do, how far to go, the reward and when it opens. Four predicates read
 * the opening columns one at a time. They do not exclude each other, so the order in which a
 * caller asks them matters.
 */
#pragma once

#include "engine/scene/Enum.h"
#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

ENUM(QuestType, KillEnemy, UseSkill, UseTotem, OpenBox, UseCoworkerTicket, UseSkillTicket, UpgradeStat, DungeonClear1,
     DungeonClear2, DungeonClear3, DungeonClear4, DungeonClear5, UseRelicTicket, UseSwordRuneTicket, PlayLumbery,
     PlantSeed, DungeonLevel1, DungeonLevel2, DungeonLevel3, DungeonLevel4, DungeonLevel5, Fishing, DragonTrip, Cook,
     Farming, GachaRune, RuneDecompose, EquipCoworker, BoxLevelUp, ChangeCharacterClass, Customize, Promote);

struct QuestData : TableData {
  static constexpr TableType Table = TableType::Quest;
  COLUMN(0, int, ID);
  // `enum` is required, as the member hides the type of the same name.
  COLUMN(1, enum QuestType, QuestType);
  COLUMN(2, int, DescrKey);
  COLUMN(3, int, Destination);
  COLUMN(4, int, RewardKey);
  COLUMN(5, double, RewardCount);
  // Stage × 10 + section; 0 is open from the start.
  COLUMN(6, int, ActivateStage);
  COLUMN(7, int, Direct);
  COLUMN(8, int, ActivateLevel);
  COLUMN(9, int, IsStageAndLevel);

  // True from the smallest positive value on; 25 stands for stage 2, section 5.
  bool IsStageQuest() const { return ActivateStage > 0; }
  // Looks at the stage alone: a row with stage 0 and level 30 is an opened quest and a level quest
  // at once.
  bool IsOpenedQuest() const { return ActivateStage == 0; }
  bool IsLevelQuest() const { return ActivateLevel > 0; }
  // Decided by the flag alone, whatever the stage and level columns hold; a value other than 1
  // gives false.
  bool IsStageAndLevelQuest() const { return IsStageAndLevel == 1; }
};

}  // namespace kestrune
