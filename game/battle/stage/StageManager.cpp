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
bool StageManager::Win() {
  if (Result == Outcome::Open) Result = Outcome::Won;
  return Result == Outcome::Won;
}

bool StageManager::Lose() {
  if (Result != Outcome::Open) return false;
  Result = Outcome::Lost;
  return true;
}
bool StageManager::IsTutorialSection() const {
  return CurrentSection() && CurrentSection() == SelectedMap->TutorialSection;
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
Ref<Player> StageManager::SpawnOneEnemy(Ref<Template> unit, int characterId, Vec3 position) {
  StageSection& section = *CurrentSection();
  return section.SpawnOneEnemy(unit, characterId, position, section.StageLevel());
}
void StageManager::SpawnSuicidedFollower(Ref<Player>, int, int) {
  PENDING();
}
void StageManager::AddDropCoin(Vec3, double, bool) {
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

void StageManager::SpawnDragon() {
  PENDING();
}

void StageManager::SpawnFollower() {
  PENDING();
}

void StageManager::StopAIForTutorial() {
  PENDING();
}

void StageManager::StopAllAI() {
  PENDING();
}

void StageManager::SpawnOtherSectionsTotem() {
  PENDING();
}

void StageManager::SpawnTotem() {
  PENDING();
}

void StageManager::AddDropItem(Vec3) {
  PENDING();
}

void StageManager::AddDropBox(Vec3, bool) {
  PENDING();
}

void StageManager::ZoomInToBoss(Ref<Player>, Action) {
  PENDING();
}

}  // namespace kestrune
