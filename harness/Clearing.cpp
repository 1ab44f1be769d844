#include "harness/Clearing.h"

#include "engine/scene/ContentFiles.h"
#include "engine/scene/Template.h"
#include "game/app/Root.h"
#include "game/app/loaders/CharacterPrefabLoader.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/stage/MapData.h"
#include "game/battle/stage/SectionGate.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/Player.h"
#include "game/data/GameData.h"
#include "game/data/records/CharacterResourceData.h"
#include "game/data/records/CoworkerData.h"
#include "game/skills/hero/Skill.h"

namespace kestrune {

void Clearing::TakeOver() {
  // The gate belongs to the ground that the clearing replaces.
  field.Stage->SelectedMap->object->GetInChildren<SectionGate>()->object->Hide();
  Template::Find("Battle/Clearing")->Make(field.Stage->SelectedMap->object);
  const StageSection& section = *field.Section;
  section.CenterPos->SetWorldPosition(Center);
  section.Destination->SetWorldPosition(Center);
  section.BorderLeft->SetWorldPosition(Center - Vec2{12, 0});
  section.BorderRight->SetWorldPosition(Center + Vec2{12, 0});
  section.BorderUp->SetWorldPosition(Center + Vec2{0, 22.5f});
  section.BoderDown->SetWorldPosition(Center - Vec2{0, 22.5f});
}

std::vector<std::string> Clearing::SkillPaths(const std::string& folder) {
  constexpr std::string_view Assets = "assets/";
  std::vector<std::string> paths;
  for (const std::string& file : ContentFiles::List(std::string(Assets) + folder))
    paths.push_back(file.substr(Assets.size(), file.rfind('.') - Assets.size()));
  std::ranges::sort(paths);
  return paths;
}

int Clearing::CarrierOf(const Skill& skill) {
  // Content does not change while the program runs.
  static const std::map<std::string, int> carriers = [] {
    std::map<std::string, int> found;
    const Root& root = *Root::Instance();
    const Ref<Object> shelf = Object::Make("Shelf");
    shelf->Hide();
    for (const CharacterResourceData& row : root.GameData->TableDataDic<CharacterResourceData>())
      for (const Ref<Skill>& held :
           root.CharacterPrefabLoader->GetPrefab(row.PrefabKey)->Make<Player>(shelf.Get())->Skill)
        found.emplace(held->Path(), row.ID);
    shelf->Destroy();
    return found;
  }();
  const auto carrier = carriers.find(skill.Path());
  return carrier == carriers.end() ? -1 : carrier->second;
}

Ref<Player> Clearing::AddCharacter(int character, Vec2 position) {
  Ref<Player> carrier;
  for (const CoworkerData& coworker : Root::Instance()->GameData->TableDataDic<CoworkerData>())
    if (coworker.CharacterKey == character) carrier = field.AddFollower(1, coworker.ID);
  if (!carrier) {
    carrier = field.AddEnemy(character, position);
    carrier->Target = field.Stage->Hero;
    carrier->LookAtTargetPos(field.Stage->Hero->object->WorldPosition());
  }
  std::ranges::fill(carrier->SkillCoolTimes, 1000);
  return carrier;
}

void Clearing::Clear() {
  PoolManager::Instance()->RestoreAllPool();
  for (Object* unit : std::vector(field.Stage->MyTeam->Children())) unit->Destroy();
  for (auto* list : {&field.Section->EnemyList, &field.Section->Boss, &field.Stage->Boss, &field.Stage->myTeamList})
    list->clear();
}

void Clearing::Cast(const Skill& skill, Player& caster) {
  caster.ActionState = ActionState::Skill;
  skill.Execute(caster);
}

}  // namespace kestrune
