#include "game/modes/tower/TowerTrigger.h"

#include "engine/draw/VirtualCamera.h"
#include "engine/physics/Collider.h"
#include "engine/ui/Rect.h"
#include "game/app/CamController.h"
#include "game/app/Root.h"
#include "game/battle/stage/CurrentBattle.h"
#include "game/battle/stage/Outcomes.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/Player.h"
#include "game/hud/StageUI.h"

namespace kestrune {

using namespace CurrentBattle;

REGISTER(TowerTrigger);

namespace {

constexpr int FloorSeconds = 60, BombDrops = 2;
constexpr float BombSeconds = 25;

bool IsDecided() {
  return Stage().Result != StageManager::Outcome::Open;
}

}  // namespace

void TowerTrigger::OnTriggerEnter(Collider& other) {
  // The clock must not run while the player chooses a dish.
  if (HeroOf(other) && Stage().TowerStart) DoTriggerEnter();
}

void TowerTrigger::DoTriggerEnter() {
  if (!std::exchange(triggered, true)) TriggerTower();
}

void TowerTrigger::TriggerTower() {
  Stage().EventCam->Follow = Stage().Hero->object;
  Overlay().ActivateFight({this, [this] { BeginFight(); }});
}

void TowerTrigger::BeginFight() {
  // A strong hero may have cleared the floor while the banner played.
  if (IsDecided()) return;
  const StageManager& stage = Stage();
  Root::Instance()->CamController->SetFollowTarget(stage.Hero->object);
  StartRoutine(TowerBombRoutine());
  StartTowerTimer();
  if (!stage.Boss.empty() && stage.Boss[0]) Overlay().SetBossHealthUI(stage.Boss[0]);
}

void TowerTrigger::StartTowerTimer() {
  Rect::Of(*Overlay().StageTimerObj).SetAnchoredPosition({0, 400});
  Overlay().StartStageTimer(FloorSeconds, {this, Outcomes::TowerTimeOut});
  Overlay().ActivateGoldEarning(false);
}

Routine TowerTrigger::TowerBombRoutine() {
  for (int drop = 0; drop < BombDrops; ++drop) {
    co_await Seconds{BombSeconds};
    if (!IsDecided()) Stage().CurrentSection()->DoDropTowerBomb();
  }
}

}  // namespace kestrune
