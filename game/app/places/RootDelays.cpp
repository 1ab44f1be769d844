#include <cmath>

#include "game/app/Root.h"
#include "game/app/places/PlaceChanger.h"
#include "game/app/places/Steps.h"
#include "game/app/places/WindowSteps.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"

// Changes of place that wait for their time.

namespace kestrune {

namespace {

Routine Later(float seconds, std::function<void()> change) {
  co_await Seconds{seconds};
  change();
}

RoutineHandle After(Root& root, float seconds, std::function<void()> change) {
  return PlaceChanger::Of(root).StartRoutine(Later(seconds, std::move(change)));
}

}  // namespace

void Root::LoadNextStageAfterTime() {
  if (std::exchange(IsLoadingStage, true)) return;
  After(*this, 1, [this] { LoadStage(false, false); });
}

void Root::LoadPlayStageAfterTime(Action dungeonClearAction, float timeCount) {
  if (std::exchange(IsLoadingStage, true)) return;
  const auto change = [this, dungeonClearAction] {
    OnSceneStageActiveAction = dungeonClearAction;
    LoadStage(false, false);
  };
  if (timeCount > 0)
    After(*this, std::ceil(timeCount), change);
  else
    change();
}

void Root::LoadPrevStageAfterTime() {
  if (IsLoadingStage) return;
  HUD->StageUI->DeactivateBossHealthUI();
  IsLoadingStage = true;
  After(*this, 2.4f, [this] {
    OnSceneStageActiveAction = [this] { Steps::RemindOfFirstBuy(*this); };
    LoadStage(false, true);
  });
}

void Root::LoadTowerAfterTime(int tower, float time) {
  if (IsLoadingStage) return;
  After(*this, time, [this, tower] {
    if (Steps::RefuseWhileLoading(*this)) return;
    IsLoadingStage = true;
    LoadTower(tower);
  });
}

void Root::LoadPVPStageAfterTime(float time) {
  if (!IsLoadingStage) After(*this, time, [this] { LoadPVPStage(); });
}

void Root::LoadVillageAfterTime(float time, bool loadGuild, Action sceneChangeAction) {
  stopLoadVillageRoutine = After(*this, time, [=, this] { LoadVillage(loadGuild, sceneChangeAction); });
}

void Root::StopLoadVillage() {
  PlaceChanger::Of(*this).StopRoutine(std::exchange(stopLoadVillageRoutine, {}));
}

}  // namespace kestrune
