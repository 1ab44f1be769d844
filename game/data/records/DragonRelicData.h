/*
 * Describes a relic: its grade, its texts and two values, StatValue and PassiveStat, that each
 * have a MOD beside them.
 */
#pragma once

#include <string_view>

#include "engine/scene/Enum.h"
#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

// Has the names and order of DragonTrainingStat, but is a type of its own. StatType differs from
// both: it has no RespawnTime.
ENUM(RelicType, ATK, HP, DEF, CRI, CRIDMG, Accuracy, Evasion, RespawnTime);

struct DragonRelicData : TableData {
  static constexpr TableType Table = TableType::DragonRelic;
  COLUMN(0, int, ID);
  COLUMN(1, int, NameKey);
  COLUMN(2, std::string_view, Icon);
  COLUMN(3, int, Grade);
  COLUMN(4, int, Type);
  COLUMN(5, enum RelicType, RelicType);
  COLUMN(6, float, StatValue);
  COLUMN(7, float, StatMOD);
  COLUMN(8, int, MaxLevel);
  COLUMN(9, int, DescrKey);
  COLUMN(10, float, PassiveStat);
  COLUMN(11, float, PassiveStatMOD);
  COLUMN(12, int, StatKey);
  COLUMN(13, int, EquipInfoKey);
};

}  // namespace kestrune
