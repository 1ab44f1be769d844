/*
 * Describes a rune by its grade, its texts and its stat values.
 */
#pragma once

#include <string_view>

#include "game/data/StatType.h"
#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct DragonSwordRuneData : TableData {
  static constexpr TableType Table = TableType::DragonSwordRune;
  COLUMN(0, int, ID);
  COLUMN(1, int, NameKey);
  COLUMN(2, std::string_view, Icon);
  COLUMN(3, int, Grade);
  COLUMN(4, int, Type);
  COLUMN(5, enum StatType, StatType);
  COLUMN(6, float, StatValue);
  // Columns 7 and 10 have no field. The numbers are places in the line, so the later ones must not
  // move up to close the gaps.
  COLUMN(8, int, DescrKey);
  COLUMN(9, float, PassiveStat);
  COLUMN(11, int, StatKey);
  COLUMN(12, int, NextRuneId);
  COLUMN(13, int, EquipInfoKey);

  // No column fills it: runes have no levels.
  float StatMOD = 0;
};

}  // namespace kestrune
