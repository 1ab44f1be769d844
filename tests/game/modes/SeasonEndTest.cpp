#include "engine/net/HttpTransport.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/arena/PVPBattleListPopup.h"
#include "game/arena/PVPUI.h"
#include "game/battle/stage/Outcomes.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/units/Player.h"
#include "game/guild/GuildDungeonPopup.h"
#include "game/guild/GuildMap.h"
#include "game/hud/StageUI.h"
#include "game/modes/tower/TowerFloorResult.h"
#include "game/modes/tower/TowerPopup.h"
#include "game/modes/tower/TowerRankItem.h"
#include "game/modes/tower/TowerSeason.h"
#include "game/modes/worldboss/WorldBoss.h"
#include "game/modes/worldboss/lobby/WorldBossSettingPopup.h"
#include "game/modes/worldboss/overlay/BattleUI.h"
#include "game/net/HttpRequest.h"
#include "game/net/requests/Ranking.h"
#include "game/rules/TimeManager.h"
#include "game/state/SaveManager.h"
#include "game/town/DishSelectPopup.h"
#include "game/ui/ContentUI.h"
#include "game/ui/RewardWindow.h"
#include "game/ui/information/AssetDetailInfoContents.h"
#include "harness/ArenaPlay.h"
#include "harness/GuildPlay.h"
#include "harness/Onlooker.h"
#include "harness/RunningGame.h"
#include "harness/StagePlay.h"
#include "harness/TowerPlay.h"
#include "server/TestControl.h"
#include "tests/game/PlayedGameTest.h"

namespace kestrune {

using namespace TowerPlay;

namespace {

// Half an hour before a week ends, a ranked mode is open; half an hour after it, the player goes on.
class SeasonEndTest : public PlayedGameTest {
 protected:
  static constexpr int HalfHour = 1800, SeasonEnd = 21 * 3600;

  SeasonEndTest() {
    game.Server.Control().SetClockOffset(SeasonEnd - HalfHour);
    Run(game.Play("ready-month"));
  }

  void PassTheEnd() {
    Root::Instance()->OnApplicationPause(true);
    game.Server.Control().SetClockOffset(SeasonEnd + HalfHour);
    Root::Instance()->OnApplicationPause(false);
    Wait(3);
  }
  // What is asked for is answered half an hour before the end, and arrives half an hour after it.
  void PassTheEndAfter(void (*ask)()) {
    std::int64_t& now = Root::Instance()->TimeManager->NowTime;
    game.Server.Control().SetClockOffset(SeasonEnd - HalfHour);
    now = RunningGame::StartTime + SeasonEnd - HalfHour;
    ask();
    Root::Instance()->HttpRequest->Transport->Pump();
    game.Server.Control().SetClockOffset(SeasonEnd + HalfHour);
    now += 2 * HalfHour;
  }
  static ContentUI& Ui() { return ContentUI::Instance(); }
  template <class Window>
  static bool Opens(Ref<Button> button, Ref<Window> ContentUI::* window) {
    Ui().CloseAllContent();
    button->Press();
    return BootedGame::RunUntil([window] { return IsOpen(Ui().*window); });
  }
  // Raises the score, and leaves the lobby open. Returns the score with which each season begins for this player.
  static double ScoreInTheArena() {
    // The score at the start of a season depends on the strength of the player's team.
    Root::Instance()->HttpRequest->UpdateMyPVPDeck();
    Wait(0.3f);
    EXPECT_TRUE(Opens(Hud().PVPButton, &ContentUI::PVPUI));
    const double atStart = ArenaRanks().myData->Score;
    Root::Instance()->HttpRequest->UpdatePVPRank(atStart + 900, {});
    Wait(0.3f);
    EXPECT_TRUE(Opens(Hud().PVPButton, &ContentUI::PVPUI));
    EXPECT_EQ(ArenaRanks().myData->Score, atStart + 900);
    return atStart;
  }
  static void SkipMeal() {
    if (const auto dishes = Ui().DishSelectPopup; IsOpen(dishes)) dishes->CloseBtn->Press();
  }

  static void WinArenaFight() {
    Outcomes::ArenaTimeOut();
    ASSERT_TRUE(BootedGame::RunUntil([] { return Hud().RewardWindow->object->IsShown(); }));
    Wait(1);
    Hud().RewardWindow->CloseBtn->Press();
    ASSERT_TRUE(BootedGame::RunUntil([] { return BootedGame::IsIn("Stage") && IsOpen(Ui().PVPUI); }));
  }
};

TEST_F(SeasonEndTest, AClimbEndsInTheLobbyOfTheNewSeasonWithAllMilestonesOpen) {
  SaveManager::SetValue(User().BestTowerFloor, 57, UserData::DataType::UserInfo);
  TowerSeason::RecordWin(64);
  Root::Instance()->HttpRequest->UpdateTowerRank(64);
  Wait(0.2f);
  Run(OpenLobby());
  for (int i = 0; i < 2; ++i) Lobby().GaugeRewardBtn[i]->Press();
  Hud().RewardWindow->CloseBtn->Press();
  PressStart();
  Run(FloorStart(65));
  PassTheEnd();
  StagePlay::KillBosses();
  ASSERT_TRUE(BootedGame::RunUntil([] { return Result().object->IsShown(); }));
  const int coins = User().TowerCoin;
  // By itself, after the countdown to the next floor.
  ASSERT_TRUE(BootedGame::RunUntil(
      [] { return BootedGame::IsIn("Stage") && !StageManager::Instance()->IsTower && IsOpen(Ui().TowerPopup); }));
  Wait(1);
  EXPECT_EQ(User().BestTowerFloor, 65);
  EXPECT_EQ(Lobby().challengeFloor, 55);
  EXPECT_EQ(Lobby().MyRankItem->Score->Text(), "-");
  EXPECT_EQ(User().TowerPointRewardGet, std::vector<bool>(5));
  // A further visit pays nothing more.
  Run(OpenLobby());
  EXPECT_EQ(User().TowerCoin - coins, 300) << "the third milestone was reached, but not taken";
}

TEST_F(SeasonEndTest, ATowerWaitsForTheRanksOfTheNewSeason) {
  Run(OpenLobby());
  Ui().CloseAllContent();
  PassTheEnd();
  Hud().TowerButton->Press();
  PressStart();
  EXPECT_TRUE(Onlooker::Reads(47020));
  EXPECT_FALSE(Root::Instance()->IsLoadingStage);
}

TEST_F(SeasonEndTest, RanksThatWereAskedForInAFormerSeasonTellNoFloor) {
  SaveManager::SetValue(User().BestTowerFloor, 57, UserData::DataType::UserInfo);
  Root::Instance()->HttpRequest->UpdateTowerRank(64);
  Wait(0.2f);
  Run(OpenLobby());
  EXPECT_EQ(Lobby().challengeFloor, 65);

  // The season ends while the answer is on its way.
  Ui().CloseAllContent();
  Hud().TowerButton->Press();
  Ui().CloseAllContent();
  Root::Instance()->TimeManager->NowTime += 2 * HalfHour;
  Lobby().challengeFloor = 0;
  Wait(0.5f);
  EXPECT_EQ(Lobby().challengeFloor, 0);

  game.Server.Control().SetClockOffset(SeasonEnd + HalfHour);
  Run(OpenLobby());
  EXPECT_EQ(Lobby().challengeFloor, 47);
}

TEST_F(SeasonEndTest, AnOpenArenaTakesNoScoreIntoTheNewSeason) {
  const double atStart = ScoreInTheArena();
  PassTheEnd();
  ASSERT_TRUE(IsOpen(Ui().PVPUI));
  EXPECT_EQ(ArenaRanks().myData->Score, atStart);
  ArenaPlay::StartFight();
  const int points = StageManager::Instance()->GetPVPWinPoint();
  WinArenaFight();
  EXPECT_EQ(ArenaRanks().myData->Score, atStart + points);
}

TEST_F(SeasonEndTest, AnArenaFightThatOutlastsItsSeasonDoesNotCount) {
  const double atStart = ScoreInTheArena();
  ArenaPlay::StartFight();
  PassTheEnd();
  WinArenaFight();
  EXPECT_TRUE(BootedGame::RunUntil([] { return Onlooker::Reads(67511); }));
  EXPECT_EQ(ArenaRanks().myData->Score, atStart);
  EXPECT_EQ(User().PVPRecords.size(), 1u);
}

TEST_F(SeasonEndTest, NoFightBeginsWhileTheRanksAreBeingSettled) {
  ASSERT_TRUE(Opens(Hud().PVPButton, &ContentUI::PVPUI));
  const PVPBattleListPopup& list = *Ui().PVPUI->BattleListPopup;
  Ui().PVPUI->BattleButton->Press();
  ASSERT_TRUE(
      BootedGame::RunUntil([&] { return !list.EnemyItems.empty() && list.EnemyItems[0]->BattleBtn->Interactable; }));
  const int tickets = User().PVPTicket;
  Root::Instance()->TimeManager->NowTime += HalfHour - 300;
  list.EnemyItems[0]->BattleBtn->Press();
  EXPECT_TRUE(Onlooker::Reads(102024));
  EXPECT_EQ(User().PVPTicket, tickets);
  EXPECT_FALSE(Root::Instance()->IsLoadingStage);
}

TEST_F(SeasonEndTest, AnOpenWorldBossLobbyLeadsToTheBossOfToday) {
  ASSERT_TRUE(Opens(Hud().WorldBossButton, &ContentUI::WorldBossSettingPopup));
  PassTheEnd();
  ASSERT_TRUE(IsOpen(Ui().WorldBossSettingPopup));
  Ui().WorldBossSettingPopup->PlayBtn->Press();
  ASSERT_TRUE(BootedGame::RunUntil([] {
    SkipMeal();
    return WorldBoss::Instance() && WorldBoss::Instance()->Overlay().MyScore > 0;
  }));
  WorldBoss::Instance()->EndWithResult();
  ASSERT_TRUE(BootedGame::RunUntil([] { return BootedGame::IsIn("Stage") && IsOpen(Ui().WorldBossSettingPopup); }));
  EXPECT_GT(Root::Instance()->Ranking->WorldBossRankInfo.MyRankData()->Score, 0);
}

TEST_F(SeasonEndTest, AnArenaThatWasAskedForInAFormerSeasonOpensWithoutItsScore) {
  const double atStart = ScoreInTheArena();
  for (void (*enter)() : {+[] { Hud().PVPButton->Press(); }, &AssetDetailInfoContents::GoArenaShop}) {
    Ui().CloseAllContent();
    PassTheEndAfter(enter);
    EXPECT_TRUE(BootedGame::RunUntil([] { return IsOpen(Ui().PVPUI); }));
    EXPECT_EQ(ArenaRanks().myData->Score, atStart);
  }
}

TEST_F(SeasonEndTest, AWorldBossLobbyAskedForYesterdayOpensWithTodaysBoss) {
  PassTheEndAfter([] { Hud().WorldBossButton->Press(); });
  EXPECT_TRUE(BootedGame::RunUntil([] { return IsOpen(Ui().WorldBossSettingPopup); }));
  const Root& root = *Root::Instance();
  EXPECT_EQ(root.HttpRequest->WorldBossId, root.TimeManager->NowTime / 86400);
}

TEST_F(SeasonEndTest, AGuildDungeonLobbyAskedForYesterdayOpensWithTodaysDungeon) {
  constexpr int Thursday = 4;
  Run(GuildPlay::VisitAsMember(5));
  PassTheEndAfter([] { GuildPlay::Map().GuildDungeonBtn->Press(); });
  EXPECT_TRUE(BootedGame::RunUntil([] { return IsOpen(Ui().GuildDungeonPopup); }));
  EXPECT_EQ(Ui().GuildDungeonPopup->DOW, Thursday);
}

}  // namespace
}  // namespace kestrune
