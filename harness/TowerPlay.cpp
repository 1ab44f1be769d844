#include "harness/TowerPlay.h"

#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/Player.h"
#include "game/hud/HUD.h"
#include "game/modes/tower/TowerPopup.h"
#include "game/modes/tower/TowerSettingPopup.h"
#include "game/ui/ContentUI.h"

namespace kestrune {

TowerPopup& TowerPlay::Lobby() {
  return *ContentUI::Instance().TowerPopup;
}

TowerFloorResult& TowerPlay::Result() {
  return *Root::Instance()->HUD->TowerFloorResult;
}

Routine TowerPlay::OpenLobby() {
  ContentUI::Instance().CloseAllContent();
  Lobby().challengeFloor = 0;
  Root::Instance()->HUD->TowerButton->Press();
  co_await Until{[] { return Lobby().challengeFloor > 0; }};
}

void TowerPlay::PressStart() {
  Lobby().SettingBtn->Press();
  Lobby().SettingPopup->StartBtn->Press();
}

Routine TowerPlay::FloorStart(int floor) {
  co_await Until{[floor] {
    const StageManager* stage = StageManager::Instance();
    if (!stage || stage->TowerFloor != floor || stage->Result != StageManager::Outcome::Open) return false;
    if (ContentUI::Instance().object->IsShown()) ContentUI::Instance().CloseAllContent();
    return stage->TowerStart;
  }};
  const StageManager& stage = *StageManager::Instance();
  stage.Hero->Invincible = true;
  for (const Ref<Player>& enemy : stage.CurrentSection()->EnemyList) enemy->EntireHP = enemy->HP = 1e15;
}

}  // namespace kestrune
