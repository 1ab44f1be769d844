/*
 * Three walks through the arena and the ranks of a booted game: the windows of the lobby, a whole
 * round with its reward and new league, and the ranks with a profile. They go on by tapping
 * buttons and by waiting until the game reaches a state, with some time added before a picture.
 * EnterArena brings the first two into the lobby.
 */
#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/arena/PVPBattleListPopup.h"
#include "game/arena/PVPBattleRecordPopup.h"
#include "game/arena/PVPRankPopup.h"
#include "game/arena/PVPRewardPopup.h"
#include "game/arena/PVPSettingPopup.h"
#include "game/arena/PVPStorePopup.h"
#include "game/arena/PVPUI.h"
#include "game/arena/StageRankPopup.h"
#include "game/arena/UserInfoPopup.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Player.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"
#include "game/ui/ContentUI.h"
#include "game/ui/RewardWindow.h"
#include "harness/BootedGame.h"
#include "tours/Finger.h"
#include "tours/Tour.h"

namespace kestrune {

namespace {

// Leaves the lobby open, with time for it to settle before the first touch. The game belongs to
// the walk, which has to await this routine while it lives.
Routine EnterArena(BootedGame* game) {
  co_await game->Play("ready-month");
  ContentUI::Instance().CloseAllContent();
  Root::Instance()->HUD->PVPButton->Press();
  co_await Until{[] { return IsOpen(ContentUI::Instance().PVPUI); }};
  co_await Seconds{1.7f};
}

// The wait comes after the tap, so a picture taken next shows what the tap has led to.
Routine Tap(Ref<Button> button, float seconds = 0.5f) {
  co_await Finger::Tap(button->object);
  co_await RealSeconds{seconds};
}

}  // namespace

WALK(ArenaLobby) {
  BootedGame game;
  co_await EnterArena(&game);
  // Taken only now, when EnterArena has seen the window open.
  PVPUI& lobby = *ContentUI::Instance().PVPUI;
  tour.Picture("lobby");
  co_await Tap(lobby.SettingBtn);
  // All tabs give pictures of the same name, which differ by their number.
  for (const Ref<Button>& tab : lobby.SettingPopup->CategoryBtns) {
    co_await Tap(tab, 0.2f);
    tour.Picture("deck");
  }
  // Touches go through the screen, so a window is closed before the next button of the lobby is
  // tapped, which it might cover.
  co_await Tap(lobby.SettingPopup->CloseBtn);
  co_await Tap(lobby.RankButton, 1.7f);
  tour.Picture("ranks");
  co_await Tap(lobby.RankPopup->LeagueBtn);
  tour.Picture("leagues");
  co_await Tap(lobby.RankPopup->CloseBtn);
  co_await Tap(lobby.RewardButton);
  tour.Picture("daily rewards");
  co_await Tap(lobby.RewardPopup->WeeklyBtn);
  tour.Picture("weekly rewards");
}

WALK(ArenaRound) {
  BootedGame game;
  co_await EnterArena(&game);
  const HUD& hud = *Root::Instance()->HUD;
  // Used again after the fight, so the walk relies on the lobby staying the same object until
  // then.
  PVPUI& lobby = *ContentUI::Instance().PVPUI;
  co_await Tap(lobby.BattleButton);
  tour.Picture("opponents");
  co_await Tap(lobby.BattleListPopup->EnemyItems.at(0)->BattleBtn);
  // Being in a stage is not enough, it must be that of the arena. The stage manager is asked only
  // once the stage is there.
  co_await Until{[] { return BootedGame::IsIn("Stage") && StageManager::Instance()->IsPVP; }};
  co_await Seconds{1.5f};
  tour.Picture("the teams");
  StageManager& stage = *StageManager::Instance();
  // Neither side is to fall before the picture of the fight. After it the opponent alone loses
  // this protection and is left with 1 HP, so that the hero wins against anyone.
  stage.Hero->Invincible = stage.PVPHero->Invincible = true;
  co_await Until{[&] { return hud.StageUI->StageTimerObj->IsShown(); }};
  co_await Seconds{2.5f};
  tour.Picture("the fight");
  stage.PVPHero->Invincible = false;
  stage.PVPHero->HP = 1;
  co_await Until{[&] { return hud.StageUI->PVPScoreResult->IsShown(); }};
  co_await RealSeconds{1};
  tour.Picture("won");
  // Whether the points are enough depends on the opponent.
  lobby.UpgradeLeague = true;
  co_await Until{[&] { return hud.RewardWindow->object->IsShown(); }};
  co_await RealSeconds{1};
  hud.RewardWindow->CloseBtn->Press();
  // Closing the reward leads back, and the lobby must be shown again before its league animation
  // can be seen.
  co_await Until{[&] { return BootedGame::IsIn("Stage") && lobby.object->IsShown(); }};
  co_await RealSeconds{2.5f};
  tour.Picture("new league");
  // The animation is closed before the buttons of the lobby are tapped again.
  co_await Tap(lobby.LeagueAnimCloseBtn);
  co_await Tap(lobby.BattleRecordBtn);
  tour.Picture("battle log");
  co_await Tap(lobby.BattleRecordPopup->CloseBtn);
  co_await Tap(lobby.StoreButton);
  tour.Picture("shop");
}

WALK(RanksAndProfile) {
  BootedGame game;
  co_await game.Play("ready-month");
  ContentUI& windows = ContentUI::Instance();
  windows.CloseAllContent();
  Root::Instance()->HUD->StageRankBtn->Press();
  co_await Until{[&] { return IsOpen(windows.StageRankPopup); }};
  co_await Seconds{2};
  tour.Picture("stages");
  StageRankPopup& ranks = *windows.StageRankPopup;
  co_await Tap(ranks.KillRankBtn, 2);
  tour.Picture("kills");
  // Takes the first of the kill ranks, so the list must have an entry by now.
  co_await Tap(ranks.KillRankPanel->TopRankers[0]->ShowPlayerInfoButton, 1);
  tour.Picture("profile");
}

}  // namespace kestrune
