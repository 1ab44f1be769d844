#include "game/battle/stage/StageManager.h"

#include "engine/scene/World.h"
#include "game/app/Pending.h"
#include "game/battle/stage/MapData.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/Player.h"

namespace kestrune {

REGISTER(StageManager);

StageManager* StageManager::Instance() {
  static Ref<StageManager> instance;
  if (!instance) instance = World::Get().Find<StageManager>(true);
  return instance.Get();
}

Ref<StageSection> StageManager::CurrentSection() const {
  return SelectedMap ? SelectedMap->CurrentSection : nullptr;
}

void StageManager::StartPVPCombat() {
  PENDING();
}
void StageManager::StopActivatedCoroutines() {
  PENDING();
}
bool StageManager::IsTutorialSection() {
  PENDING();
  return false;
}
bool StageManager::ShouldShowDishSelect() {
  PENDING();
  return false;
}
void StageManager::UseDish(const DishData&) {
  PENDING();
}
void StageManager::HealHero() {
  PENDING();
}
void StageManager::StartAIForTutorialEnd() {
  PENDING();
}
Ref<Player> StageManager::GetFollower(int idx, Ref<Player> followTarget) {
  for (const Ref<Player>& unit : followTarget->IsEnemy ? PVPEnemyList : myTeamList)
    if (unit && unit->IsFollower && unit->FollowTarget == followTarget && unit->FollowerIdx == idx) return unit;
  return {};
}
Ref<Player> StageManager::GetAliveBoss() const {
  for (const Ref<Player>& boss : Boss)
    if (boss && !boss->IsDead()) return boss;
  return {};
}
void StageManager::ZoomInToPlayer(float) {
  PENDING();
}
Ref<Player> StageManager::SpawnOneEnemy(Ref<class Template>, int, Vec3) {
  PENDING();
  return {};
}
void StageManager::SpawnSuicidedFollower(Ref<Player>, int, int) {
  PENDING();
}
void StageManager::AddDropCoin(Vec3, double, bool) {
  PENDING();
}
void StageManager::AddDropIngredientItem(int) {
  PENDING();
}
void StageManager::StartBossSoulAnim(int, bool) {
  PENDING();
}
void StageManager::RespawnAfterTime(Ref<Player>) {
  PENDING();
}
void StageManager::OnEnemyDieEvent(Ref<Player> unit) {
  PENDING();
  if (unit->PlayerSection) unit->PlayerSection->RemoveEnemy(*unit);
}

}  // namespace kestrune
