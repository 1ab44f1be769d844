/*
 * Walks through the world boss lobby and then a whole fight, from the prepared save to the reward.
 * Buttons are pressed directly instead of by the finger, and a small helper waits before each
 * picture so that animations can reach the wanted moment. In the fight the walk first uses the
 * overlay, then stops it and starts the boss's attacks itself, which fixes their order and timing.
 */
#include "game/modes/worldboss/WorldBoss.h"

#include "engine/ui/Button.h"
#include "game/app/Root.h"
#include "game/battle/stage/StageManager.h"
#include "game/hud/HUD.h"
#include "game/modes/worldboss/WorldBossPlayer.h"
#include "game/modes/worldboss/lobby/WorldBossRankPopup.h"
#include "game/modes/worldboss/lobby/WorldBossRewardPopup.h"
#include "game/modes/worldboss/lobby/WorldBossSetting.h"
#include "game/modes/worldboss/lobby/WorldBossSettingPopup.h"
#include "game/modes/worldboss/overlay/BattleUI.h"
#include "game/town/DishSelectPopup.h"
#include "game/ui/ContentUI.h"
#include "harness/BootedGame.h"
#include "tours/Tour.h"

namespace kestrune {

namespace {

WorldBossSettingPopup& Lobby() {
  return *ContentUI::Instance().WorldBossSettingPopup;
}

// Waits first and pictures afterwards, so the delay counts from the action just before the call.
// The name is taken by value because it must outlast the suspension.
Routine Show(Tour& tour, std::string name, float seconds = 0.6f) {
  co_await RealSeconds{seconds};
  tour.Picture(name);
}

Routine OpenLobby() {
  Root::Instance()->HUD->WorldBossButton->Press();
  co_await Until{[] { return IsOpen(ContentUI::Instance().WorldBossSettingPopup); }};
}

Routine EnterFight() {
  co_await OpenLobby();
  Lobby().PlayBtn->Press();
  // A loop replaces Until here because the walk has to act while it waits: the dish popup may open
  // on the way in and must be closed for the fight to begin. The instance is checked for null
  // before GameStart is asked.
  while (!WorldBoss::Instance() || !WorldBoss::Instance()->GameStart()) {
    if (const auto dishes = ContentUI::Instance().DishSelectPopup; IsOpen(dishes)) dishes->CloseBtn->Press();
    co_await NextFrame{};
  }
}

}  // namespace

WALK(WorldBossLobby) {
  BootedGame game;
  co_await game.Play("ready-month");
  co_await OpenLobby();
  co_await Show(tour, "lobby", 2.2f);
  Lobby().SettingBtn->Press();
  co_await Show(tour, "skills");
  Lobby().WorldBossSetting->CategoryBtns[1]->Press();
  co_await Show(tour, "dragons");
  Lobby().WorldBossSetting->CloseBtn->Press();
  Lobby().RankBtn->Press();
  co_await Show(tour, "week", 2.2f);
  Lobby().WorldBossRankPopup->DailyBtn->Press();
  co_await Show(tour, "day");
  Lobby().WorldBossRankPopup->CloseBtn->Press();
  Lobby().RewardBtn->Press();
  co_await Show(tour, "rewards");
  Lobby().RewardPopup->CloseBtn->Press();
  Lobby().ServerRewardBtns[0]->Press();
  co_await Show(tour, "all together");
}

WALK(WorldBossFight) {
  BootedGame game;
  co_await game.Play("ready-month");
  co_await EnterFight();
  WorldBoss& fight = *WorldBoss::Instance();
  BattleUI& overlay = fight.Overlay();
  co_await Show(tour, "start", 0.9f);
  overlay.ScrollBtn->Press();
  // The skill button is pressed further down, so the walk waits until it is shown.
  co_await Until{[&] { return overlay.DragonSkillButton->object->IsShown(); }};
  co_await Show(tour, "live ranks", 2);
  overlay.ScrollBtn->Press();
  overlay.DragonSkillButton->Press();
  co_await Show(tour, "dragon skill", 1.2f);

  // From here on the walk calls the patterns.
  overlay.Stop();
  // The routine is started but not awaited, so pictures can be taken while it runs. Here 1, 1 and
  // 2.5 seconds leave 4.5 before the laser starts; the laser gets 1.1, 1.7 and 4, or 6.8.
  fight.StartRoutine(fight.BossFireRoutine());
  co_await Show(tour, "fire warning", 1);
  co_await Show(tour, "fire", 1);
  co_await Seconds{2.5f};
  fight.StartRoutine(fight.BossLaserRoutine());
  co_await Show(tour, "laser warning", 1.1f);
  co_await Show(tour, "laser", 1.7f);
  co_await Seconds{4};
  fight.DestroyBossStool();
  co_await Show(tour, "stool", 0.2f);
  co_await Show(tour, "stunned", 0.6f);
  co_await Seconds{2.5f};
  fight.StartRoutine(fight.BossShockWaveRoutine());
  co_await Show(tour, "wave warning", 0.45f);
  co_await Show(tour, "wave", 0.3f);
  co_await Seconds{1};
  fight.EndWithResult();
  co_await Show(tour, "result", 3);
  // The result leads back to the stage without a press, so the walk waits for that scene before
  // picturing the reward.
  co_await Until{[] { return BootedGame::IsIn("Stage"); }};
  co_await Show(tour, "reward", 2);
}

}  // namespace kestrune
