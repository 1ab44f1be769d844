#pragma once

#include <string_view>

#include "game/data/TableData.h"
#include "game/data/TableType.h"

namespace kestrune {

struct HeroSkillData : TableData {
  static constexpr TableType Table = TableType::HeroSkill;
  COLUMN(0, int, ID);
  COLUMN(1, int, NameKey);
  COLUMN(2, std::string_view, SkillIcon);
  COLUMN(3, float, DamagePercent);
  COLUMN(4, float, DamagePercentMod);
  COLUMN(5, float, HeroBonusStat);
  COLUMN(6, float, HeroBonusStatMOD);
  COLUMN(7, int, DescrKey);
  COLUMN(8, int, Grade);
  COLUMN(9, int, MaxLv);
  COLUMN(10, float, CoolDown);
  COLUMN(11, float, Duration);
  COLUMN(12, int, AbilityKey);
  COLUMN(13, int, ConditionLevel);
  COLUMN(14, std::string_view, TipImage);
  COLUMN(15, int, SortID);
  // -1: an ordinary card. The summon draws event cards only for players who own them.
  COLUMN(16, int, EventSkill);
  COLUMN(17, int, DmgDescrKey);

  // Skill and pictures are named after the card: "icon_skill_Meteor" belongs to the asset "Skill/Card/Meteor".
  std::string_view Name() const { return SkillIcon.substr(SkillIcon.rfind('_') + 1); }
  // In hero attacks: 2.5 is 250 percent.
  float DamageRateAt(int level) const { return DamagePercent + DamagePercentMod * float(level); }
};

}  // namespace kestrune
