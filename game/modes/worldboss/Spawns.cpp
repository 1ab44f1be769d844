#include <algorithm>
#include <numeric>

#include "engine/base/Random.h"
#include "engine/draw/VirtualCamera.h"
#include "engine/skeleton/Skeleton.h"
#include "game/app/CamController.h"
#include "game/app/RequiredRow.h"
#include "game/app/Root.h"
#include "game/app/loaders/HeroSkillLoader.h"
#include "game/app/pools/PoolManager.h"
#include "game/battle/stage/CustomEnemySpawner.h"
#include "game/battle/stage/StageManager.h"
#include "game/data/CharacterId.h"
#include "game/data/TransformationData.h"
#include "game/data/records/CharacterData.h"
#include "game/modes/worldboss/WorldBoss.h"
#include "game/modes/worldboss/WorldBossPlayer.h"
#include "game/modes/worldboss/overlay/BattleUI.h"
#include "game/skills/hero/HeroSkillExecutor.h"
#include "game/state/UserData.h"

// The units of the fight with the world boss.

namespace kestrune {

namespace {

Ref<WorldBossPlayer> TakeUnit(Ref<Template> source, const Ref<Object>& team) {
  return PoolManager::Instance()->GetObject<WorldBossPlayer>(source, team.Get());
}

Ref<WorldBossPlayer> Hero() {
  return StageManager::Instance()->Hero->Get<WorldBossPlayer>();
}

}  // namespace

void WorldBoss::SpawnPlayers() {
  const Root& root = *Root::Instance();
  const UserData& user = *root.UserData;
  const Ref<Player> hero = TakeUnit(HeroPrefab, MyTeam);
  StageManager::Instance()->Hero = hero;
  hero->IsHero = hero->IsLocalPlayer = Hero()->IsControlledJoystick = true;
  hero->HeroClass = user.HeroClass;
  hero->InitPlayerData(RequiredRow<CharacterData>(CharacterId::Hero), user.PlayerLevel);
  hero->LoadAttachment();
  hero->WarpPos(PlayerSpawnPoints.at(0));
  hero->ActionState = ActionState::Idle;
  Hero()->Followers.clear();
  root.CamController->SetFollowTarget(hero);
  root.CamController->SetDeadZone(0, 0);
  hero->SetHeroNormalSkill(int(user.HeroClass));
  hero->SetDragonSwordSkill(user.DragonSword);
  MyTeamList.push_back(hero);
  DamageDic.push_back({CharacterId::Hero});

  HeroSkillExecutor& executor = *hero->Get<HeroSkillExecutor>();
  for (int slot = 0; const int id : user.WorldBossSkillList)
    executor.SetSkill(id == -1 ? nullptr : root.HeroSkillLoader->GetSkill(id), slot++);
  Overlay().UpdateSkillSocket();
}

Ref<WorldBossPlayer> WorldBoss::AddFollower(Ref<Template> source, Ref<WorldBossPlayer> leader, int followerIdx,
                                            int characterId, int level) {
  const Ref<WorldBossPlayer> follower = TakeUnit(source, MyTeam);
  follower->ActionState = ActionState::Idle;
  follower->IsControlledJoystick = true;
  follower->FollowerIdx = followerIdx;
  follower->SetFollowTarget(leader);
  StageManager::Instance()->Enlist(follower, characterId, level);
  follower->WarpPos(follower->GetFollowerPos());
  MyTeamList.push_back(follower);
  leader->Followers.push_back(follower);
  return follower;
}

void WorldBoss::SpawnDragon() {
  const Root& root = *Root::Instance();
  int count = 0;
  for (const int idx : root.UserData->WorldBossDragonList) {
    const TransformationDataContainer* kind = idx == -1 ? nullptr : root.TransformationData->GetData(idx);
    if (!kind) continue;
    AddFollower(DragonPrefabs.at(idx), Hero(), count++, kind->CharacterKey, root.UserData->DragonLevel);
    DamageDic.push_back({kind->CharacterKey});
  }
}

std::array<int, 3> WorldBoss::GetRandomCoworkerList() {
  std::array<int, 10> ids;
  std::iota(ids.begin(), ids.end(), 0);
  for (int i = 0; i < 3; ++i) std::swap(ids[i], ids[Random::Between(i, 9)]);
  return {ids[0], ids[1], ids[2]};
}

void WorldBoss::SpawnEnemy() {
  for (const SpawnData& entry : Spawner->SpawnData) {
    const Ref<WorldBossPlayer> unit =
        SpawnOneEnemy(entry.EnemyPrefab, entry.EnemyCID, entry.spawnPoint->WorldPosition());
    if (entry.IsBoss)
      SetUpBoss(unit);
    else
      unit->IsElite = true;
    if (entry.EnemyCID == CharacterId::Crystal) {
      Crystal = unit;
      unit->Invincible = true;
      unit->SkeletonAnim()->Set("idle_red", true);
      unit->StopNavMesh();
    }
    unit->LookAtTargetPos(Hero()->object->WorldPosition());
  }
}

void WorldBoss::SetUpBoss(Ref<WorldBossPlayer> unit) {
  Boss = unit;
  Boss->IsBoss = Boss->Invincible = Boss->hasStool = true;
  Boss->StopAI();
  Boss->BossStool->object->Show();
  Boss->BossStool->Set("idle", true);
  originBossPos = Boss->object->WorldPosition();
  EventCam->Follow = Boss->object;
  StageManager::Instance()->Boss.push_back(Boss);
}

Ref<WorldBossPlayer> WorldBoss::SpawnOneEnemy(Ref<Template> source, int characterId, Vec3 position) {
  const Ref<WorldBossPlayer> unit = TakeUnit(source, EnemyTeam);
  unit->IsEnemy = true;
  unit->IsBoss = false;
  unit->InitPlayerData(RequiredRow<CharacterData>(characterId), 1);
  unit->object->SetLocalScale(unit->CharacterSize);
  unit->WarpPos(position);
  unit->firstSpawnPos = position;
  unit->SetSpawnInvincible();
  unit->StartAI();
  EnemyList.push_back(unit);
  return unit;
}

}  // namespace kestrune
