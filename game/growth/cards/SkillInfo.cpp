#include "game/growth/cards/SkillInfo.h"

#include "engine/ui/Label.h"
#include "game/app/Localized.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/HeroSkillData.h"
#include "game/ui/information/SkillInformation.h"

namespace kestrune {

REGISTER(SkillInfo);

void SkillInfo::ShowFacts(int id, int level) {
  if (!Facts->SetInfo(id)) return;
  const HeroSkillData& row = *Root::Instance()->GameData->GetTableDataByID<HeroSkillData>(id);
  // With decimals, so that the gain of each level is visible.
  const float damage = row.DamageRateAt(level) * 100;
  Facts->SkillDamage->SetText(Localized(row.DmgDescrKey, FormatText("{0:F2}", damage)));
  SkillAbility->SetText(LocalizedText(row.AbilityKey));
}

}  // namespace kestrune
