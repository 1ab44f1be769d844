#include "game/battle/stage/StageSection.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

#include "engine/scene/Held.h"
#include "engine/skeleton/Skeleton.h"
#include "game/app/Pending.h"
#include "game/app/Root.h"
#include "game/app/loaders/SkeletonLoader.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/stage/MapData.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Player.h"
#include "game/data/GameData.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/CharacterResourceData.h"
#include "game/data/records/DungeonLevelData.h"
#include "game/data/records/StageData.h"
#include "game/data/records/TowerStageData.h"
#include "game/state/UserData.h"

namespace kestrune {

REGISTER(StageSection);

float StageSection::BorderGap(Vec2 place) const {
  return std::min({std::abs(place.y - BoderDown->WorldPosition().y), std::abs(place.y - BorderUp->WorldPosition().y),
                   std::abs(place.x - BorderLeft->WorldPosition().x),
                   std::abs(place.x - BorderRight->WorldPosition().x)});
}

bool StageSection::HasNoEnemy() const {
  return std::ranges::all_of(
      EnemyList, [](const Ref<Player>& unit) { return !unit || unit->CData->PlayerType == PlayerType::Object; });
}

bool StageSection::IsAllBossDead() const {
  return GetAliveBossCount() == 0;
}
int StageSection::GetAliveBossCount() const {
  return int(std::ranges::count_if(Boss, [](const Ref<Player>& unit) { return unit && !unit->IsDead(); }));
}
double StageSection::GetAllBossFullHP() const {
  double sum = 0;
  for (const Ref<Player>& unit : Boss)
    if (unit) sum += unit->EntireHP;
  return sum;
}
double StageSection::GetAllBossCurrentHP() const {
  double sum = 0;
  for (const Ref<Player>& unit : Boss)
    if (unit && !unit->IsDead()) sum += unit->HP;
  return sum;
}

bool StageSection::IsWaveEnded() const {
  PENDING();
  return false;
}
bool StageSection::ShouldUpdateWave() const {
  PENDING();
  return false;
}
void StageSection::SpawnEnemy() {
  PENDING();
}
Ref<Player> StageSection::SpawnOneEnemy(Ref<Template> unit, int cid, Vec3 position) {
  return SpawnOneEnemy(unit, cid, position, EnemyLevel());
}

Ref<Player> StageSection::SpawnOneEnemy(Ref<Template> unit, int cid, Vec3 position, int level) {
  const CharacterData* row = Root::Instance()->GameData->GetTableDataByID<CharacterData>(cid);
  if (!row) throw std::runtime_error(fmt::format("there is no character {}", cid));
  const Ref<Player> enemy = PoolManager::Instance()->GetObject<Player>(unit, StageManager::Instance()->EnemyTeam.Get());
  enemy->IsEnemy = true;
  enemy->IsBoss = false;
  enemy->InitPlayerData(*row, level);
  enemy->object->SetLocalScale(enemy->CharacterSize);
  enemy->WarpPos(position);
  if (enemy->RData)
    enemy->UpdateSkeletonDataAsset(Root::Instance()->SkeletonLoader->GetSkeletonData(enemy->RData->SkeletonID));
  enemy->firstSpawnPos = position;
  enemy->SetSkeletonColor({0, 0, 0, 0});
  enemy->SetSpawnInvincible();
  enemy->PlayerSection = this;
  enemy->StartAI();
  EnemyList.push_back(enemy);
  return enemy;
}

void StageSection::RemoveEnemy(const Player& unit) {
  std::erase(EnemyList, &unit);
  if (!Crystal || Crystal->IsDead() || EnemyList.size() != 1) return;
  Crystal->Invincible = false;
  Crystal->SkeletonAnim()->Set("change_blue");
  Crystal->SkeletonAnim()->Queue("idle", true);
}

int StageSection::EnemyLevel() const {
  const Root& root = *Root::Instance();
  const GameData& tables = *root.GameData;
  const StageManager& stage = *StageManager::Instance();
  if (stage.IsDungeon) {
    const DungeonLevelData* row = tables.GetTableDataByID<DungeonLevelData>(root.DungeonLevel);
    return row ? row->EnemyLevel.at(root.DungeonIdx) : 1;
  }
  if (stage.IsGuildDungeon) return root.GuildDungeonLevel;
  if (stage.IsGuildBoss) return std::max(root.GuildBossLevel, 1);
  if (stage.IsTower) {
    const TowerStageData* row = tables.GetTableDataByID<TowerStageData>(stage.TowerFloor);
    return row ? row->StageLevel : 1;
  }
  return StageLevel();
}

int StageSection::StageLevel() const {
  const Root& root = *Root::Instance();
  const StageManager& stage = *StageManager::Instance();
  const StageData* row = (*root.GameData).GetTableDataByID<StageData>(root.UserData->CurrentStage);
  const auto place = std::ranges::find_if(stage.SelectedMap->StageSection,
                                          [this](const Ref<StageSection>& section) { return section == this; });
  const std::ptrdiff_t number = place - stage.SelectedMap->StageSection.begin();
  // The tutorial section is not on the list.
  return row && number < row->SectionLevel.size() ? row->SectionLevel[number] : 1;
}
void StageSection::EndWave() {
  PENDING();
}
void StageSection::AttackHeroAfterTime(float) {
  PENDING();
}
void StageSection::OpenSectionGate() {
  PENDING();
}
void StageSection::CloseSectionGate() {
  PENDING();
}

void StageSection::OnStart() {
  PENDING();
}

void StageSection::SpawnInfinite() {
  PENDING();
}

void StageSection::SpawnThief() {
  PENDING();
}

void StageSection::DoEarthQuake(Ref<Player>) {
  PENDING();
}

void StageSection::DoAncientDragonRoutine() {
  PENDING();
}

void StageSection::DoDropTowerBomb() {
  PENDING();
}

}  // namespace kestrune
