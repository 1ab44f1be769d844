/*
 * Holds the fighting values of a character, with the growth per level beside those that grow.
 */
#pragma once

#include "game/data/PlayerType.h"
#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct CharacterData : TableData {
  static constexpr TableType Table = TableType::Character;
  COLUMN(0, int, ID);
  COLUMN(1, int, NameKey);
  // The value at level 1: with ATK 10 and ATKMOD 2, level 4 has 10 + 3 * 2 = 16.
  COLUMN(2, double, ATK);
  // Each MOD is added per level above the first.
  COLUMN(3, double, ATKMOD);
  COLUMN(4, double, HP);
  COLUMN(5, double, HPMOD);
  COLUMN(6, double, DEF);
  COLUMN(7, double, DEFMOD);
  COLUMN(8, float, ATKRANGE);
  COLUMN(9, float, CRI);
  COLUMN(10, float, CRIMOD);
  COLUMN(11, float, CharacterSize);
  COLUMN(12, float, FindRange);
  COLUMN(13, float, MoveSpeed);
  COLUMN(14, int, AttackType);
  COLUMN(15, float, AttackDelay);
  COLUMN(16, float, Accuracy);
  // `enum` still names the type where the field of the same name hides it.
  COLUMN(17, enum PlayerType, PlayerType);
  COLUMN(18, float, Avoidance);
};

}  // namespace kestrune
