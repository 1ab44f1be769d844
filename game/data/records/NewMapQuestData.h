/*
 * Describes a quest of the map: a condition made of `Type` and `Destination`, a reward, three
 * animations and the chapter it belongs to. The chapter's name, picture and description stand in
 * the quest's own row.
 */
#pragma once

#include <string_view>

#include "engine/scene/Enum.h"
#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

ENUM(NewMapQuestType, Stage, BoxLevel, SkillGachaLevel, CoworkerGachaLevel, DragonSwordLevel, DragonLevel,
     DungeonLevel1, DungeonLevel2, DungeonLevel3, DungeonLevel4, DungeonLevel5);

struct NewMapQuestData : TableData {
  static constexpr TableType Table = TableType::NewMapQuest;
  COLUMN(0, int, ID);
  COLUMN(1, NewMapQuestType, Type);
  COLUMN(2, int, DescrKey);
  COLUMN(3, int, Destination);
  COLUMN(4, int, RewardKey);
  // A double goes beyond the range of an int and is exact for whole numbers up to 2^53; converting
  // a larger count to int is undefined.
  COLUMN(5, double, RewardCount);
  COLUMN(6, std::string_view, OnAni);
  COLUMN(7, std::string_view, OffAni);
  COLUMN(8, std::string_view, IdleAni);
  COLUMN(9, int, CustomRewardID);
  COLUMN(10, int, ChapterKey);
  COLUMN(11, int, ChapterNameKey);
  COLUMN(12, std::string_view, ChapterImg);
  COLUMN(13, int, ChapterDescr);
};

}  // namespace kestrune
