#pragma once

#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct DragonSwordStatData : TableData {
  static constexpr TableType Table = TableType::DragonSwordStat;
  COLUMN(0, int, Type);
  COLUMN(1, int, BaseStat);
  COLUMN(2, int, StatMod);

  // What the sword gives the hero at a level. Each level adds StatMod, and every StatMod levels add as much again.
  int BonusAt(int level) const {
    const int above = level - 1;
    return BaseStat + StatMod * above + (StatMod == 0 ? 0 : above / StatMod * StatMod);
  }
};

}  // namespace kestrune
