#pragma once

#include <string_view>

#include "game/data/StatType.h"
#include "game/data/TableArray.h"
#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

// The id of the first; sword runes have lower ones.
inline constexpr int FirstFusionRune = 10000;

struct FusionRuneData : TableData {
  static constexpr TableType Table = TableType::FusionRune;
  COLUMN(0, int, ID);
  COLUMN(1, int, NameKey);
  COLUMN(2, std::string_view, Icon);
  COLUMN(3, TableArray<StatType>, FusionRuneType);
  COLUMN(4, TableArray<float>, StatValues);
  COLUMN(5, TableArray<float>, StatMods);
  COLUMN(6, int, Description);
  COLUMN(7, float, PassiveStat);
  COLUMN(8, float, PassiveStatMod);
  COLUMN(9, TableArray<int>, StatKey);
  COLUMN(10, int, MaxLevel);

  // What the rune gives at a level, in percent: each of its two stats, and the bonus to all of the hero's.
  float StatAt(int stat, int level) const {
    if (level < 1 || stat >= StatValues.size() || stat >= StatMods.size()) return 0;
    return StatValues[stat] + StatMods[stat] * float(level - 1);
  }
  float PassiveAt(int level) const { return level < 1 ? 0 : PassiveStatMod * float(level - 1) + PassiveStat; }
};

}  // namespace kestrune
