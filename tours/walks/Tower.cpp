/*
 * Goes through the tower's lobby and then its floors, in a booted game. The first walk opens the
 * lobby's popups one by one, closing most before the next, and starts a floor from there and wins
 * it. The second loads floors directly, without the lobby, and ends with a defeat.
 */
#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/Player.h"
#include "game/modes/deck/DeckEditor.h"
#include "game/modes/tower/TowerFloorResult.h"
#include "game/modes/tower/TowerPopup.h"
#include "game/modes/tower/TowerRankPopup.h"
#include "game/modes/tower/TowerRewardPopup.h"
#include "game/modes/tower/TowerSettingPopup.h"
#include "game/modes/tower/TowerStorePopup.h"
#include "game/net/HttpRequest.h"
#include "harness/BootedGame.h"
#include "harness/StagePlay.h"
#include "harness/TowerPlay.h"
#include "tours/TapAndLook.h"

namespace kestrune {

using namespace StagePlay;
using namespace TowerPlay;

WALK(TowerLobby) {
  BootedGame game;
  co_await game.Play("ready-month");
  // Rank and coins are set before the lobby opens, so that it shows them. Rank 44 leads to floor
  // 45, which is the one awaited below.
  Root::Instance()->HttpRequest->UpdateTowerRank(44);
  Root::Instance()->AddTowerCoin(350, Contents::NONE);
  co_await RealSeconds{0.3f};
  co_await OpenLobby();
  co_await RealSeconds{1.8f};
  tour.Picture("lobby");
  TowerPopup& lobby = Lobby();
  co_await TapAndLook(tour, lobby.RankBtn, "ranks", 1.8f);
  lobby.RankPopup->CloseBtn->Press();
  co_await TapAndLook(tour, lobby.RewardBtn, "rewards");
  lobby.TowerRewardPopup->CloseBtn->Press();
  co_await TapAndLook(tour, lobby.ShopBtn, "shop");
  lobby.StorePopup->CloseBtn->Press();
  co_await TapAndLook(tour, lobby.SettingBtn, "ready");
  // The deck lies on top of the ready popup. It alone is closed afterwards, because the start
  // button is on the popup beneath.
  co_await TapAndLook(tour, lobby.SettingPopup->SettingBtn, "deck");
  lobby.SettingPopup->SkillSetting->CloseBtn->Press();
  co_await TapAndLook(tour, lobby.SettingPopup->StartBtn, "entrance", 0.8f);
  co_await FloorStart(45);
  co_await BossFight();
  KillBosses();
  co_await RealSeconds{3};
  tour.Picture("won");
}

WALK(TowerFloors) {
  BootedGame game;
  co_await game.Play("ready-month");
  for (const int floor : {1, 13, 25, 37, 49}) {
    Root::Instance()->LoadTowerAfterTime(floor, 0);
    co_await FloorStart(floor);
    co_await BossFight();
    tour.Picture("floor");
  }
  // Still on floor 49, the last of the loop. The bombs are dropped by hand, so that the pictures
  // at 0.7 and 2.3 seconds can count from a known start.
  StageManager::Instance()->CurrentSection()->DoDropTowerBomb();
  co_await Seconds{0.7f};
  tour.Picture("bomb warning");
  co_await Seconds{1.6f};
  tour.Picture("bombs");
  Hero().KillSelf();
  // Waits for the result to appear, however long the fall takes.
  co_await Until{[] { return Result().object->IsShown(); }};
  co_await RealSeconds{0.7f};
  tour.Picture("lost");
}

}  // namespace kestrune
