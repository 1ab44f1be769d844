#include "game/battle/stage/StageManager.h"

#include "engine/scene/World.h"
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

bool StageManager::IsTutorialSection() const {
  return CurrentSection() && CurrentSection() == SelectedMap->TutorialSection;
}

Ref<Player> StageManager::GetAliveBoss() const {
  for (const Ref<Player>& boss : Boss)
    if (boss && !boss->IsDead()) return boss;
  return {};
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

}  // namespace kestrune
