/*
 * Describes a dragon sword by its numbers, its text keys, the level that unlocks it and its
 * effects on stats and damage.
 */
#pragma once

#include "game/data/StatType.h"
#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct DragonSwordInfoData : TableData {
  static constexpr TableType Table = TableType::DragonSwordInfo;
  COLUMN(0, int, DragonSwordIdx);
  // 1 leaves the sword out of every list.
  COLUMN(1, int, Locked);
  COLUMN(2, int, SpeicialSwordIdx);
  COLUMN(3, int, CustomKey);
  COLUMN(4, int, NameKey);
  COLUMN(5, int, SkileTitleKey);
  COLUMN(6, int, DescriptionKey);
  COLUMN(7, int, UnlockLevel);
  // Takes whole numbers only, whereas SkillDmgRate is a float and can hold fractions.
  COLUMN(8, int, BossDmgRate);
  COLUMN(9, int, StatKey);
  COLUMN(10, float, StatValue);
  COLUMN(11, enum StatType, StatType);
  // Percent.
  COLUMN(12, float, SkillDmgRate);
};

}  // namespace kestrune
