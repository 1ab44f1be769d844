#include "game/battle/stage/StageManager.h"

#include "engine/scene/World.h"
#include "game/app/Pending.h"

namespace kestrune {

REGISTER(StageManager);

StageManager* StageManager::Instance() {
  return World::Get().Find<StageManager>(true).Get();
}

void StageManager::StartStage(bool) {
  PENDING();
}
void StageManager::StartTower(int) {
  PENDING();
}
void StageManager::StartGuildBoss() {
  PENDING();
}
void StageManager::StartGuildDungeon() {
  PENDING();
}
void StageManager::StartPVPStage() {
  PENDING();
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
Ref<Player> StageManager::GetFollower(int, Ref<Player>) {
  PENDING();
  return {};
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
void StageManager::OnEnemyDieEvent(Ref<Player>) {
  PENDING();
}

}  // namespace kestrune
