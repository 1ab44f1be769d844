/*
 * Describes a dragon by its numbers, its text keys and the stat that goes with it.
 */
#pragma once

#include "game/data/StatType.h"
#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct DragonInfoData : TableData {
  static constexpr TableType Table = TableType::DragonInfo;
  COLUMN(0, int, DragonIdx);
  // 1 leaves the dragon out of every list.
  COLUMN(1, int, Locked);
  // Starts at 0 here, while the field of the same name in TransformationDataContainer starts at
  // -1.
  COLUMN(2, int, SpecialDragonIdx);
  COLUMN(3, int, NameKey);
  COLUMN(4, int, CharacterKey);
  COLUMN(5, int, SkillDescrKey);
  COLUMN(6, int, SkillTitleKey);
  COLUMN(7, int, ItemIdx);
  COLUMN(8, int, StatKey);
  COLUMN(9, float, StatValue);
  COLUMN(10, enum StatType, StatType);
  COLUMN(11, int, GetDescrKey);
};

}  // namespace kestrune
