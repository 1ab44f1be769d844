/*
 * Describes a research of the lab: its level cap, the goods and time its levels take and the stat
 * it raises. `PrevLab` chains the rows, so that one research can wait for another.
 */
#pragma once

#include <cstdint>
#include <string_view>

#include "engine/scene/Enum.h"
#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

ENUM(LabStat, ATK, HP, DEF, CRI, CRIDMG, Accuracy, Evasion, SkillDmg, BossDmg);

struct LabData : TableData {
  static constexpr TableType Table = TableType::Lab;
  COLUMN(0, int, ID);
  COLUMN(1, int, MaxLevel);
  // -1: open from the start.
  COLUMN(2, int, PrevLab);
  COLUMN(3, int, Condition);
  COLUMN(4, std::string_view, Icon);
  COLUMN(5, int, NameKey);
  COLUMN(6, int, DescrKey);
  COLUMN(7, float, StatMOD);
  // 0 is wood, all else rock.
  COLUMN(8, int, GoodsType);
  COLUMN(9, int, GoodsMOD);
  // Seconds per level.
  COLUMN(10, std::int64_t, LevelUPTimeMOD);
  // The type needs `enum` in front, since the member takes over its name.
  COLUMN(11, enum LabStat, LabStat);
};

}  // namespace kestrune
