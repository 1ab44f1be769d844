/*
 * Describes a hero class with its skills, texts and picture, and its place among the classes:
 * `PrevClassList` and `NextClassList` name its neighbours in both directions.
 */
#pragma once

#include <string_view>

#include "game/data/HeroClass.h"
#include "game/data/TableArray.h"
#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct HeroClassData : TableData {
  static constexpr TableType Table = TableType::HeroClass;
  COLUMN(0, int, ID);
  // Without `enum` the name would mean this member, not the type.
  COLUMN(1, enum HeroClass, HeroClass);
  COLUMN(2, int, NormalSkillIdx);
  COLUMN(3, TableArray<int>, NextClassList);
  COLUMN(4, std::string_view, IconSprite);
  COLUMN(5, int, NameKey);
  COLUMN(6, int, ClassStep);
  COLUMN(7, int, ClassDescription);
  COLUMN(8, TableArray<int>, PassiveSkills);
  COLUMN(9, TableArray<int>, PrevClassList);
  COLUMN(10, int, CustomizeSetID);
};

}  // namespace kestrune
