#include <algorithm>

#include "engine/navigation/NavAgent.h"
#include "engine/skeleton/Skeleton.h"
#include "game/app/RequiredRow.h"
#include "game/app/Root.h"
#include "game/app/loaders/AttackFxLoader.h"
#include "game/app/loaders/CharacterPrefabLoader.h"
#include "game/app/loaders/SkeletonLoader.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/stage/CustomEnemySpawner.h"
#include "game/battle/stage/MapData.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/stage/SummonPortal.h"
#include "game/battle/units/Effects.h"
#include "game/battle/units/Player.h"
#include "game/battle/units/ai/BehaviourTreeRunner.h"
#include "game/data/CharacterId.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/CharacterResourceData.h"
#include "game/data/records/DungeonLevelData.h"
#include "game/data/records/StageData.h"
#include "game/data/records/TowerStageData.h"
#include "game/skills/kit/Spawning.h"
#include "game/state/UserData.h"

// The enemies of a section.

namespace kestrune {

namespace {

bool IsAlive(const Ref<Player>& unit) {
  return unit && !unit->IsDead();
}

void FaceHero(Player& unit) {
  if (const Ref<Player> hero = StageManager::Instance()->Hero) unit.LookAtTargetPos(hero->object->WorldPosition());
}

// Units of a later step wait behind their barricade.
void JoinGuildDungeonStep(Ref<Player> unit, int step) {
  StageManager::Instance()->GuildDungeonEnemyDic[step].push_back(unit);
  if (unit->CData->ID == CharacterId::SleepingWyrm || step != 0) unit->Invincible = true;
  if (step != 0) unit->StopAI();
  FaceHero(*unit);
}

// Beyond the last stage the maps take turns at that stage's level. The bosses of earlier maps gain more strength with
// each level, so each fights at a level that adds no more health and attack than the last map's mid boss gains.
int BossLevel(int character, int sectionLevel) {
  if (!StageManager::Instance()->IsNormalStage() || !Root::Instance()->UserData->IsRotatingStage) return sectionLevel;
  const CharacterData& boss = RequiredRow<CharacterData>(character);
  const CharacterData& last = RequiredRow<CharacterData>(CharacterId::GunnerCaptain);
  const double share = std::min({1.0, double(last.HPMOD) / boss.HPMOD, double(last.ATKMOD) / boss.ATKMOD});
  return 1 + int(share * (sectionLevel - 1));
}

Routine AttackHeroAfterTimeRoutine(Ref<StageSection> section, float seconds) {
  co_await Seconds{seconds};
  for (const Ref<Player>& unit : section->EnemyList)
    if (unit && !unit->Target) unit->Target = StageManager::Instance()->Hero;
}

}  // namespace

// --- Counting

bool StageSection::HasNoEnemy() const {
  return std::ranges::all_of(
      EnemyList, [](const Ref<Player>& unit) { return !unit || unit->CData->PlayerType == PlayerType::Object; });
}

bool StageSection::IsWaveEnded() const {
  return HasNoEnemy() && spawnWave >= int(Spawners.size());
}

bool StageSection::ShouldUpdateWave() const {
  if (StageManager::Instance()->IsTower || IsPVP || InfiniteSpawn) return false;
  const bool onlyBossesLeft = !IsAllBossDead() && int(EnemyList.size()) == GetAliveBossCount();
  return (HasNoEnemy() || onlyBossesLeft) && spawnWave < int(Spawners.size());
}

bool StageSection::IsAllBossDead() const {
  return GetAliveBossCount() == 0;
}

int StageSection::GetAliveBossCount() const {
  return int(std::ranges::count_if(Boss, IsAlive));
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
    if (IsAlive(unit)) sum += unit->HP;
  return sum;
}

int StageSection::GetAliveEnemyCount() const {
  int count = 0;
  for (const Ref<Player>& unit : EnemyList) {
    if (!IsAlive(unit) || unit->PlType == PlayerType::Object) continue;
    const Ref<SummonPortal> portal = unit->Get<SummonPortal>();
    count += 1 + (portal ? portal->GetRemainedEnemyCount() : 0);
  }
  return count;
}

// --- Spawning

void StageSection::ReadAhead() const {
  const Root& root = *Root::Instance();
  const auto read = [&root](int character) {
    const auto* row = root.GameData->GetTableDataByID<CharacterResourceData>(character);
    if (!row) return;
    root.SkeletonLoader->ReadAhead(row->SkeletonID);
    for (const Ref<Template>& effect :
         {root.AttackFxLoader->GetAttackFx(row->AttackFxID), root.AttackFxLoader->GetProjectile(row->ProjectileID)})
      if (effect) effect->ReadAhead();
  };
  for (const Ref<CustomEnemySpawner>& wave : Spawners)
    for (const SpawnData& data : wave->SpawnData) {
      read(data.EnemyCID);
      data.EnemyPrefab->ReadAhead();
    }
  if (ThiefSpawnPoint) read(CharacterId::Thief);
}

void StageSection::MakeFirstWave() const {
  if (Spawners.empty()) return;
  for (const SpawnData& data : Spawners[0]->SpawnData) PoolManager::Instance()->AddIdle(*data.EnemyPrefab, 1);
}

void StageSection::SpawnEnemy() {
  const StageManager& stage = *StageManager::Instance();
  if (stage.IsTower) return SpawnTowerFloor();
  if (spawnWave >= int(Spawners.size())) return;
  if (InfiniteSpawn) {
    for (const SpawnData& data : Spawners[0]->SpawnData) SpawnFrom(data);
    return;
  }
  for (const SpawnData& data : Spawners[spawnWave]->SpawnData) {
    const Ref<Player> unit = SpawnFrom(data);
    if (stage.IsGuildDungeon) JoinGuildDungeonStep(unit, data.GuildDungeonStep);
    if (spawnWave > 0 || stage.IsTutorialSection()) ShowPuff(data.spawnPoint->WorldPosition(), 0.8f);
  }
  if (spawnWave++ > 0) AttackHeroAfterTime(2);
}

Ref<Player> StageSection::SpawnFrom(const SpawnData& data) {
  const int level = data.IsBoss ? BossLevel(data.EnemyCID, EnemyLevel()) : EnemyLevel();
  const Ref<Player> unit = SpawnOneEnemy(data.EnemyPrefab, data.EnemyCID, data.spawnPoint->WorldPosition(), level);
  if (data.IsBoss) AddBoss(unit);
  if (const Ref<SummonPortal> portal = unit->Get<SummonPortal>()) portal->SetMaxSummonCount(MaxPortalEnemyCount);
  if (data.EnemyCID == CharacterId::Crystal) {
    Crystal = unit;
    unit->Invincible = true;
    unit->SkeletonAnim()->Set("idle_red", true);
  }
  return unit;
}

void StageSection::SpawnTowerFloor() {
  const auto& keys = RequiredRow<TowerStageData>(StageManager::Instance()->TowerFloor).EnemyKeys;
  for (int i = 0; i < int(keys.size()); ++i) {
    const Ref<Template> kind =
        Root::Instance()->CharacterPrefabLoader->GetPrefab(RequiredRow<CharacterResourceData>(keys[i]).PrefabKey);
    const Ref<Player> unit = SpawnOneEnemy(kind, keys[i], Spawners.at(0)->SpawnData.at(i).spawnPoint->WorldPosition());
    if (unit->PlType == PlayerType::Boss) AddBoss(unit);
    FaceHero(*unit);
  }
  AttackHeroAfterTime(4);
}

void StageSection::AddBoss(Ref<Player> unit) {
  unit->IsBoss = true;
  unit->SpawnAfterTime = false;
  if (unit->NavMeshAgent) unit->NavMeshAgent->Avoids = false;
  StageManager::Instance()->Boss.push_back(unit);
  Boss.push_back(unit);
}

Ref<Player> StageSection::SpawnOneEnemy(Ref<Template> unit, int cid, Vec3 position) {
  return SpawnOneEnemy(unit, cid, position, EnemyLevel());
}

Ref<Player> StageSection::SpawnOneEnemy(Ref<Template> unit, int cid, Vec3 position, int level) {
  const CharacterData& row = RequiredRow<CharacterData>(cid);
  const Ref<Player> enemy = PoolManager::Instance()->GetObject<Player>(unit, StageManager::Instance()->EnemyTeam.Get());
  enemy->IsEnemy = true;
  enemy->IsBoss = false;
  enemy->InitPlayerData(row, level);
  enemy->object->SetLocalScale(enemy->CharacterSize);
  enemy->WarpPos(position);
  if (enemy->RData)
    enemy->UpdateSkeletonDataAsset(Root::Instance()->SkeletonLoader->GetSkeletonData(enemy->RData->SkeletonID));
  enemy->firstSpawnPos = position;
  enemy->SetSkeletonColor(NoOverlay);
  enemy->SetSpawnInvincible();
  enemy->PlayerSection = this;
  enemy->StartAI();
  EnemyList.push_back(enemy);
  return enemy;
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
  const StageData* row = root.GameData->GetTableDataByID<StageData>(MapData::PlayedStage());
  const int index = Index();
  return row && index >= 0 && index < int(row->SectionLevel.size()) ? row->SectionLevel[index] : 1;
}

void StageSection::AttackHeroAfterTime(float seconds) {
  StartRoutine(AttackHeroAfterTimeRoutine(this, seconds));
}

void StageSection::SetDormant(bool dormant) {
  if (std::exchange(isDormant, dormant) == dormant) return;
  for (const Ref<Player>& unit : EnemyList) {
    unit->SetEnabled(!dormant);
    if (unit->BT) unit->BT->SetEnabled(!dormant);
    if (unit->NavMeshAgent) unit->NavMeshAgent->SetEnabled(!dormant);
  }
}

// --- Leaving

void StageSection::RemoveEnemy(const Player& unit) {
  std::erase(EnemyList, &unit);
  if (!IsAlive(Crystal) || EnemyList.size() != 1) return;
  Crystal->Invincible = false;
  Crystal->SkeletonAnim()->Set("change_blue");
  Crystal->SkeletonAnim()->Queue("idle", true);
}

void StageSection::AdvanceAfter(const Player& gone) {
  Advance(gone.CData->PlayerType != PlayerType::Object);
}

void StageSection::Advance(bool mayClear) {
  StageManager& stage = *StageManager::Instance();
  if (stage.CurrentSection() != this) return;
  if (ShouldUpdateWave()) SpawnEnemy();
  if (!mayClear || isCleared || !IsWaveEnded()) return;
  OpenSectionGate();
  stage.OnSectionCleared();
}

void StageSection::EndWave() {
  spawnWave = int(Spawners.size());
  // Goes over a copy, because each death takes its unit off the list.
  for (const Ref<Player>& unit : std::vector(EnemyList.rbegin(), EnemyList.rend()))
    if (unit) unit->KillSelf();
}

}  // namespace kestrune
