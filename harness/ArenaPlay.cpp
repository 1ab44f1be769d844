#include "harness/ArenaPlay.h"

#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/arena/PVPBattleListPopup.h"
#include "game/arena/PVPEnemyItem.h"
#include "game/arena/PVPUI.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Player.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"
#include "game/net/HttpRequest.h"
#include "game/town/DishSelectPopup.h"
#include "game/ui/ContentUI.h"
#include "harness/BootedGame.h"

namespace kestrune {

void ArenaPlay::OpenLobby() {
  // The server ranks a player who is new to the season by the strength of the team, so it must know the team first.
  HttpRequest& server = *Root::Instance()->HttpRequest;
  server.UpdateMyPVPDeck();
  BootedGame::RunUntil([&] { return !server.IsBusy(); });
  Root::Instance()->HUD->PVPButton->Press();
  BootedGame::RunUntil([] { return IsOpen(ContentUI::Instance().PVPUI); });
}

void ArenaPlay::StartFight() {
  ContentUI& windows = ContentUI::Instance();
  const PVPBattleListPopup& list = *windows.PVPUI->BattleListPopup;
  windows.PVPUI->BattleButton->Press();
  BootedGame::RunUntil([&] { return !list.EnemyItems.empty() && list.EnemyItems[0]->BattleBtn->Interactable; });
  list.EnemyItems.at(0)->BattleBtn->Press();
  BootedGame::RunUntil([&] {
    if (const auto dishes = windows.DishSelectPopup; IsOpen(dishes)) dishes->CloseBtn->Press();
    const StageManager* stage = StageManager::Instance();
    return stage && stage->IsPVP && Root::Instance()->HUD->StageUI->StageTimerObj->IsShown();
  });
  const StageManager& stage = *StageManager::Instance();
  stage.Hero->Invincible = stage.PVPHero->Invincible = true;
  stage.Hero->HP = 100;
  stage.PVPHero->HP = 1;
}

}  // namespace kestrune
