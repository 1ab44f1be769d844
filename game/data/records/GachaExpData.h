/*
 * Pairs a gacha level with its experience figure.
 */
#pragma once

#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct GachaExpData : TableData {
  static constexpr TableType Table = TableType::GachaExp;
  COLUMN(0, int, Level);
  COLUMN(1, int, Exp);
};

}  // namespace kestrune
