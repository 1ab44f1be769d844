#include "harness/HeroSkillTrial.h"

#include <filesystem>

#include "engine/scene/ContentFiles.h"
#include "game/app/Root.h"
#include "game/app/loaders/HeroSkillLoader.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/HealthBar.h"
#include "game/data/GameData.h"
#include "game/data/TransformationData.h"
#include "game/data/records/HeroSkillData.h"
#include "game/skills/hero/Skill.h"

namespace kestrune {

namespace {

// Round numbers, no defence and no luck.
Ref<Player> Plain(Ref<Player> unit) {
  unit->HP = unit->EntireHP = HeroSkillTrial::Health;
  unit->MinAtkPower = unit->MaxAtkPower = HeroSkillTrial::Attack;
  unit->DEF = unit->CRI = unit->Avoidance = 0;
  unit->Accuracy = 100;
  unit->HealthBar->InitBar(*unit);
  return unit;
}

// Without its behaviour tree, so that no skill can start its AI again.
Ref<Player> Mindless(Ref<Player> unit) {
  unit->StopAI();
  unit->BT = nullptr;
  return unit;
}

// Cards come from the loader, because it gives each skill the number of its table row.
Ref<Skill> FindSkill(const std::string& name) {
  const Root& root = *Root::Instance();
  for (const HeroSkillData& row : root.GameData->TableDataDic<HeroSkillData>())
    if (name == "Card/" + std::string(row.Name())) return root.HeroSkillLoader->GetSkill(row.ID);
  return DataAsset::Load<Skill>("Skill/" + name);
}

Ref<Player> AddDragonWith(Sandbox& field, const Ref<Skill>& skill) {
  for (int i = 0; i < int(Root::Instance()->TransformationData->DataList.size()); ++i) {
    const Ref<Player> dragon = field.AddDragon(i);
    if (dragon->TransformSkill.at(0) == skill) return dragon;
    std::erase(field.Stage->myTeamList, dragon);
    PoolManager::Instance()->Restore(dragon->object);
  }
  throw std::runtime_error("no dragon has this skill");
}

}  // namespace

std::vector<std::string> HeroSkillTrial::SkillsIn(std::string_view folder) {
  std::vector<std::string> names;
  for (const std::string& file : ContentFiles::List("assets/Skill/" + std::string(folder)))
    names.push_back(std::string(folder) + "/" + std::filesystem::path(file).stem().string());
  return names;
}

HeroSkillTrial::HeroSkillTrial(Sandbox& field, std::string_view name)
    : Skill(FindSkill(std::string(name))), field(field), isCard(name.starts_with("Card")) {
  Caster = Hero = Mindless(Plain(field.AddHero(Center)));
  if (!name.starts_with("Dragon")) return;
  Caster = Mindless(Plain(AddDragonWith(field, Skill)));
  Caster->WarpPos(Center);
}

HeroSkillTrial::~HeroSkillTrial() {
  if (!field.Stage) return;
  for (const Ref<Player>& unit : field.Stage->myTeamList) PoolManager::Instance()->Restore(unit->object);
  PoolManager::Instance()->Restore(Caster->object);
  PoolManager::Instance()->RestoreAllPool();
  // The units were changed, so the pool must not give their objects to others.
  PoolManager::Instance()->ClearAllPool();
  for (auto* list : {&field.Stage->myTeamList, &field.Stage->Boss, &field.Section->EnemyList, &field.Section->Boss})
    list->clear();
}

Ref<Player> HeroSkillTrial::AddEnemy(Vec2 offset, int character) {
  const Ref<Player> enemy = Plain(field.AddEnemy(character, Center + offset));
  enemy->StartAI();
  if (!Caster->Target) Caster->Target = enemy;
  return enemy;
}

Ref<Player> HeroSkillTrial::AddDummy(Vec2 offset, int character) {
  return Mindless(AddEnemy(offset, character));
}

void HeroSkillTrial::Cast() {
  if (!isCard) Caster->ActionState = ActionState::Skill;
  Skill->Execute(*Caster);
}

}  // namespace kestrune
