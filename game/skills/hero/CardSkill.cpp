/*
 * Looks up the card's row in the skill table anew on each call, so cooldown and damage follow the
 * table. Without a row the cooldown falls back to the asset's own CoolDownTime and the damage rate
 * to 0.
 */
#include "game/skills/hero/CardSkill.h"

#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/HeroSkillData.h"
#include "game/state/UserData.h"

namespace kestrune {

REGISTER(CardSkill);

const HeroSkillData* CardSkill::Row() const {
  return Root::Instance()->GameData->GetTableDataByID<HeroSkillData>(SkillID);
}

float CardSkill::GetCoolDown() const {
  const HeroSkillData* row = Row();
  return row ? row->CoolDown : CoolDownTime;
}

float CardSkill::GetDamageRate(const Player& executor) const {
  const HeroSkillData* row = Row();
  if (!row) return 0;
  const auto& cards = Root::Instance()->UserData->HeroSkillDic;
  const auto owned = cards.find(row->ID);
  if (owned == cards.end()) return row->DamagePercent;
  // SkillDmg is in percent: 25 adds 0.25 to the rate of the level. A card that is not owned gets
  // the plain DamagePercent without this bonus.
  return row->DamageRateAt(owned->second.LV) + executor.SkillDmg * 0.01f;
}

}  // namespace kestrune
