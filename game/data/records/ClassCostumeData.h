/*
 * Gives a HeroClass one number for each of seven parts, Weapon to Hair. CustomizeSetData has the
 * same parts in the same order, one column earlier.
 */
#pragma once

#include "game/data/HeroClass.h"
#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct ClassCostumeData : TableData {
  static constexpr TableType Table = TableType::ClassCostume;
  COLUMN(0, int, ID);
  COLUMN(1, enum HeroClass, HeroClass);
  COLUMN(2, int, Weapon);
  COLUMN(3, int, Shield);
  COLUMN(4, int, Head);
  COLUMN(5, int, Neck);
  COLUMN(6, int, Armor);
  COLUMN(7, int, Face);
  COLUMN(8, int, Hair);
};

}  // namespace kestrune
