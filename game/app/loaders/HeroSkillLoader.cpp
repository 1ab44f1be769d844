#include "game/app/loaders/HeroSkillLoader.h"

#include "engine/base/Log.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/HeroSkillData.h"
#include "game/skills/hero/CardSkill.h"

namespace kestrune {

REGISTER(HeroSkillLoader);

Ref<Skill> HeroSkillLoader::GetSkill(int id) const {
  const auto* row = Root::Instance()->GameData->GetTableDataByID<HeroSkillData>(id);
  if (!row) {
    Log::Warning("No skill card has the number {}", id);
    return {};
  }
  const Ref<CardSkill> skill = DataAsset::Load<CardSkill>("Skill/Card/" + std::string(row->Name()));
  if (skill) skill->SkillID = id;
  return skill;
}

}  // namespace kestrune
