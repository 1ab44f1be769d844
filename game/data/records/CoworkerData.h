#pragma once

#include "game/data/StatType.h"
#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct CoworkerData : TableData {
  static constexpr TableType Table = TableType::Coworker;
  COLUMN(0, int, ID);
  COLUMN(1, int, CharacterKey);
  COLUMN(2, float, HeroBonusStat);
  COLUMN(3, float, HeroBonusStatMOD);
  COLUMN(4, int, Grade);
  COLUMN(5, int, MaxLv);
  COLUMN(6, enum StatType, StatType);
  COLUMN(7, float, StatValue);
  COLUMN(8, int, StatKey);
  COLUMN(9, int, ConditionLevel);
  COLUMN(10, enum StatType, BuffType);
  COLUMN(11, float, BuffValue);
  COLUMN(12, float, BuffCoolDown);
  COLUMN(13, float, BuffDuration);
  COLUMN(14, int, BuffKey);
  COLUMN(15, int, DescrKey);
  // -1: an ordinary card. The summon draws event cards only for players who own them.
  COLUMN(16, int, EventChar);
  COLUMN(17, int, SortID);
};

}  // namespace kestrune
