/*
 * Describes a piece of equipment: its grade, its three base stats and the bounds of its secondary
 * stats, each given as a minimum followed by its maximum.
 */
#pragma once

#include <string_view>

#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct EquipmentData : TableData {
  static constexpr TableType Table = TableType::Equipment;
  COLUMN(0, int, ID);
  COLUMN(1, int, NameKey);
  COLUMN(2, int, Type);
  COLUMN(3, int, Grade);
  COLUMN(4, double, ATK);
  COLUMN(5, double, HP);
  COLUMN(6, float, MinCri);
  COLUMN(7, float, MaxCri);
  COLUMN(8, float, MinCounter);
  COLUMN(9, float, MaxCounter);
  COLUMN(10, float, MinBossDmg);
  COLUMN(11, float, MaxBossDmg);
  COLUMN(12, float, MinCriDmg);
  COLUMN(13, float, MaxCriDmg);
  COLUMN(14, float, MinDirectHit);
  COLUMN(15, float, MaxDirectHit);
  COLUMN(16, int, SubOptCount);
  // A view owns no characters, so the text it points to must outlive the row.
  COLUMN(17, std::string_view, Icon);
  // Column 18, away from `ATK` and `HP` in 4 and 5: regrouping the fields must not change their
  // numbers.
  COLUMN(18, double, DEF);
  COLUMN(19, int, ConditionLevel);
};

}  // namespace kestrune
