#include <fmt/format.h>

#include <algorithm>

#include "engine/ui/Button.h"
#include "game/app/CamController.h"
#include "game/app/RequiredRow.h"
#include "game/battle/stage/RaidStart.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/data/records/TowerStageData.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"
#include "game/hud/overlay/BattleSettings.h"
#include "game/modes/tower/TowerTrigger.h"

namespace kestrune {

namespace {

Routine StartTowerRoutine(Ref<StageManager> stage) {
  Root& root = *Root::Instance();
  root.JoyStick->Locked = true;
  stage->TowerStart = false;
  stage->myTeamList.clear();
  stage->SpawnPlayer();
  stage->SpawnDragon();
  co_await Seconds{1.5f};

  root.CamController->ResetPriority();
  root.JoyStickCanvas->Show();
  root.CamController->SetDeadZone(0.15f, 0.15f);
  stage->SpawnEnemy();
  root.JoyStick->Locked = false;
  co_await OfferDish(stage);

  stage->TowerStart = true;
  StageUI& overlay = *root.HUD->StageUI;
  overlay.DungeonTimeScale = std::clamp(BattleSettings::TowerTimeScale.Get(1), 1, 3);
  overlay.DungeonAccelBtn->object->Show();
  overlay.SetTimeScaleForDungeon(overlay.DungeonTimeScale);
  stage->CurrentSection()->SectionTrigger->Get<TowerTrigger>()->DoTriggerEnter();
}

}  // namespace

void StageManager::StartTower(int floor) {
  IsTower = true;
  TowerFloor = floor;
  OpenRaidMap(*this, fmt::format("Map/TowerMap{}", RequiredRow<TowerStageData>(floor).MapKey + 1));
  StartRoutine(StartTowerRoutine(this));
}

}  // namespace kestrune
