#include "game/battle/stage/SummonPortal.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "engine/navigation/NavAgent.h"
#include "game/app/Root.h"
#include "game/battle/stage/MapData.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/Effects.h"
#include "game/battle/units/Player.h"

namespace kestrune {

REGISTER(SummonPortal);

void SummonPortal::OnCreate() {
  player = Get<Player>();
}

bool SummonPortal::CanSummon() const {
  return player->PlayerSection && player->PlayerSection == StageManager::Instance()->CurrentSection();
}

void SummonPortal::SetMaxSummonCount(int count) {
  MaxSummonCount = count;
  summonCount = 0;
}

void SummonPortal::OnFrame() {
  if (!CanSummon() || player->IsDead() || player->IsFreeze || summonCount >= MaxSummonCount) return;
  CoolDownTime -= Time::Delta();
  if (CoolDownTime >= 0) return;
  CoolDownTime = CoolDown;
  ++summonCount;
  SummonEnemy();
}

void SummonPortal::SummonEnemy() {
  const StageManager& stage = *StageManager::Instance();
  const std::vector<SummonEnemyList>& lists = stage.IsDungeon ? DungeonEnemyList : EnemyList;
  const int index = stage.IsDungeon ? Root::Instance()->DungeonIdx : stage.SelectedMap->Index;
  const std::vector<int>& ids = lists.at(std::min(std::size_t(index), lists.size() - 1)).SummonList;
  const int id = ids.empty() ? lists.front().SummonList.at(0) : ids[Random::Range(0, int(ids.size()))];

  if (SummonFx) ShowEffect(SummonFx, SpawnPos->WorldPosition());
  Player& summon = *player->PlayerSection->SpawnOneEnemy(stage.EnemyPrefab, id, SpawnPos->WorldPosition());
  summon.NavMeshAgent->SetEnabled(false);
  summon.Target = stage.Hero;
  summon.StopAI();
  summon.StartAIAfterSummon();
}

}  // namespace kestrune
