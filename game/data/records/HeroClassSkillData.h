/*
 * Describes a class skill by its texts, its picture and its attack and HP bonuses.
 */
#pragma once

#include <string_view>

#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct HeroClassSkillData : TableData {
  static constexpr TableType Table = TableType::HeroClassSkill;
  COLUMN(0, int, ID);
  // The type stays text, so code that tells the types apart has to compare strings.
  COLUMN(1, std::string_view, SkillType);
  COLUMN(2, int, TitleKey);
  COLUMN(3, int, DescrKey);
  COLUMN(4, float, AtkBonusPercent);
  COLUMN(5, float, HPBonusPercent);
  COLUMN(6, std::string_view, IconSprite);
};

}  // namespace kestrune
