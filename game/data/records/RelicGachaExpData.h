/*
 * Pairs a relic gacha level with its experience figure, in the layout of `GachaExpData` but from a
 * separate table.
 */
#pragma once

#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct RelicGachaExpData : TableData {
  static constexpr TableType Table = TableType::RelicGachaExp;
  COLUMN(0, int, Level);
  COLUMN(1, int, Exp);
};

}  // namespace kestrune
