#include "game/skills/hero/swords/SwordSkill.h"

#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/DragonSwordInfoData.h"
#include "game/skills/kit/Casting.h"

namespace kestrune {

REGISTER(SwordSkill);

float SwordSkill::GetDamageRate() const {
  const auto* row = Root::Instance()->GameData->GetTableDataByID<DragonSwordInfoData>(DragonSwordIdx);
  return (row ? row->SkillDmgRate : DmgRate) / 100;
}

Routine SwordSkill::SkillRoutine(Player& caster) const {
  PlaySound("Main_skill1Sound");
  co_await Perform(caster, HeroAniName, AttackFx, [&](std::string_view) { Unleash(caster); });
}

}  // namespace kestrune
