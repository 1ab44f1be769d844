#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/app/Root.h"
#include "game/app/device/DeviceSettings.h"
#include "game/battle/stage/StageManager.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/Player.h"
#include "game/growth/hero/HeroPopup.h"
#include "game/hud/HUD.h"
#include "game/hud/StageUI.h"
#include "game/hud/overlay/BattleSettings.h"
#include "game/modes/deck/DeckCardTab.h"
#include "game/modes/deck/DeckEditor.h"
#include "game/modes/tower/TowerFloorResult.h"
#include "game/modes/tower/TowerPopup.h"
#include "game/modes/tower/TowerRankItem.h"
#include "game/modes/tower/TowerSettingPopup.h"
#include "game/modes/tower/TowerStorePopup.h"
#include "game/net/HttpRequest.h"
#include "game/skills/objects/Bombs.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"
#include "game/ui/RewardWindow.h"
#include "harness/Onlooker.h"
#include "harness/StagePlay.h"
#include "harness/TowerPlay.h"
#include "server/TestControl.h"
#include "tests/game/PlayedGameTest.h"

namespace kestrune {

using namespace TowerPlay;

namespace {

using Topic = UserData::DataType;
constexpr int TopFloor = 101, UntilSeasonEnd = 21 * 3600;

class TowerTest : public PlayedGameTest {
 protected:
  TowerTest() {
    game.Server.Control().SetClockOffset(UntilSeasonEnd - 15 * 60);
    Run(game.Play("ready-month"));
    SetBest(0);
  }
  ~TowerTest() override { BattleSettings::TowerTimeScale.Delete(); }

  static void SetBest(int floor) { SaveManager::SetValue(User().BestTowerFloor, floor, Topic::UserInfo); }
  void OpenWithScore(int floor) {
    Root::Instance()->HttpRequest->UpdateTowerRank(floor);
    Wait(0.2f);
    Run(OpenLobby());
  }
  void Enter(int floor) {
    Root::Instance()->LoadTowerAfterTime(floor, 0);
    Run(FloorStart(floor));
    Run(StagePlay::BossFight());
  }
  static bool ShowsResult() { return Result().object->IsShown(); }
  static bool IsBack() { return BootedGame::IsIn("Stage") && !StageManager::Instance()->IsTower; }
  // 'x' for a claimed milestone, '!' for one to claim, '-' for a locked one.
  static std::string Milestones() {
    std::string marks;
    for (int i = 0; i < 5; ++i) {
      if (Lobby().RewardGet[i]->IsShown()) marks += 'x';
      if (Lobby().GaugeRewardBtn[i]->object->IsShown()) marks += '!';
      if (Lobby().Locked[i]->IsShown()) marks += '-';
    }
    return marks;
  }
};

TEST_F(TowerTest, TenFloorsFollowByThemselvesAndEachPaysOnce) {
  const int coins = User().TowerCoin;
  Run(OpenLobby());
  PressStart();
  for (int floor = 1; floor <= 10; ++floor) {
    Run(FloorStart(floor));
    EXPECT_EQ(StageManager::Instance()->CurrentSection()->EnemyList.size(), 5u);
    // Every other floor falls while the banner still plays.
    if (floor % 2) Run(StagePlay::BossFight());
    StagePlay::KillBosses();
    ASSERT_TRUE(BootedGame::RunUntil([] { return ShowsResult() && Result().Loading->object->IsShown(); }));
    EXPECT_EQ(Result().Loading->Text(), "Next floor in 5");
  }
  Wait(3);
  EXPECT_FALSE(Hud().StageUI->StageTimerObj->IsShown());
  Result().ExitBtn->Press();
  ASSERT_TRUE(BootedGame::RunUntil([] { return IsBack() && IsOpen(ContentUI::Instance().TowerPopup); }));
  // The lobby knows the next floor before the server has answered.
  EXPECT_EQ(Lobby().challengeFloor, 11);
  EXPECT_TRUE(BootedGame::RunUntil([] { return Lobby().MyRankItem->Score->Text() == "10"; }));
  EXPECT_EQ(User().BestTowerFloor, 10);
  EXPECT_EQ(User().TowerCoin - coins, 10 * 20 + 2 * 55);
  Wait(4);
  EXPECT_TRUE(IsBack());
}

TEST_F(TowerTest, BombsFallTwiceAndTheClockLosesTheFloor) {
  BattleSettings::TowerTimeScale.Set(3);
  const int coins = User().TowerCoin;
  Enter(3);
  EXPECT_EQ(Time::Scale(), 2);
  const double start = Time::Now();
  std::vector<int> drops;
  bool wereFalling = false;
  ASSERT_TRUE(BootedGame::RunUntil(
      [&] {
        const bool areFalling = bool(World::Get().Find<InfinityTowerBomb>(false));
        if (!std::exchange(wereFalling, areFalling) && areFalling) drops.push_back(int(Time::Now() - start) / 5 * 5);
        return ShowsResult();
      },
      90));
  EXPECT_THAT(drops, testing::ElementsAre(25, 50));
  EXPECT_NEAR(Time::Now() - start, 60, 1.5);
  EXPECT_TRUE(Result().Lose->IsShown());
  EXPECT_EQ(Time::Scale(), 1);

  // Nothing is won afterwards, and nothing goes on by itself.
  StagePlay::KillBosses();
  Wait(7);
  EXPECT_TRUE(Result().Lose->IsShownInTree());
  EXPECT_EQ(User().TowerCoin, coins);
  EXPECT_EQ(User().BestTowerFloor, 0);
  Result().RetryBtn->Press();
  Run(FloorStart(3));

  StagePlay::Hero().KillSelf();
  ASSERT_TRUE(BootedGame::RunUntil(ShowsResult));
  EXPECT_FALSE(Result().TrainSkillBtn->object->IsShown()) << "a tap may still be meant for the fight";
  Wait(0.6f);
  EXPECT_TRUE(Result().TrainSkillBtn->object->IsShown());
  Result().TrainSkillBtn->Press();
  ASSERT_TRUE(BootedGame::RunUntil([] { return IsBack() && IsOpen(ContentUI::Instance().HeroPopup); }));
}

TEST_F(TowerTest, ALossLeadsBackAfterTheIdleTimeAndAtOnceWhenTheScreenIsDark) {
  DeviceSettings::PowerSave.Set(1);
  Enter(3);
  Wait(30);
  StagePlay::Hero().KillSelf();
  ASSERT_TRUE(BootedGame::RunUntil(ShowsResult));
  Wait(175);
  EXPECT_TRUE(ShowsResult());
  ASSERT_TRUE(BootedGame::RunUntil(IsBack, 15));
  EXPECT_TRUE(Hud().IsSaveMode);
  Enter(3);
  StagePlay::Hero().KillSelf();
  EXPECT_TRUE(BootedGame::RunUntil(IsBack, 15));
  DeviceSettings::PowerSave.Delete();
}

TEST_F(TowerTest, NextGoesOnAtOnceAndTheTopFloorLeadsBackToTheLobby) {
  Enter(TopFloor - 1);
  StagePlay::KillBosses();
  ASSERT_TRUE(BootedGame::RunUntil([] { return Result().NextStageBtn->object->IsShownInTree(); }));
  Result().NextStageBtn->Press();
  EXPECT_FALSE(ShowsResult());
  Run(FloorStart(TopFloor));
  StagePlay::KillBosses();
  ASSERT_TRUE(BootedGame::RunUntil(ShowsResult));
  Result().NextStageBtn->Press();
  EXPECT_TRUE(ShowsResult() && Onlooker::Reads(100088));
  ASSERT_TRUE(BootedGame::RunUntil([] { return IsBack() && Lobby().challengeFloor == TopFloor; }));
  EXPECT_FALSE(Result().Loading->object->IsShown()) << "No floor follows";
  EXPECT_EQ(Milestones(), "!!!!!");
  PressStart();
  EXPECT_FALSE(Root::Instance()->IsLoadingStage);
}

TEST_F(TowerTest, AFloorThatIsLeftHasNoResult) {
  Enter(2);
  Hud().StageUI->DungeonBtn->Press();
  ASSERT_TRUE(Onlooker::Press("OKBtn"));
  StagePlay::KillBosses();
  ASSERT_TRUE(BootedGame::RunUntil(IsBack));
  EXPECT_FALSE(ShowsResult());
  EXPECT_FALSE(Hud().StageUI->StageTimerObj->IsShown());
  EXPECT_TRUE(IsOpen(ContentUI::Instance().TowerPopup));
}

TEST_F(TowerTest, ANewSeasonBeginsTenFloorsLowerWithItsMilestonesOpenAgain) {
  SetBest(57);
  OpenWithScore(41);
  EXPECT_EQ(Lobby().Title->Text(), "Floor 42");
  EXPECT_EQ(Milestones(), "!!---");
  EXPECT_FLOAT_EQ(Lobby().TowerPointRewardGauge->Fill, 0.4f);
  const int coins = User().TowerCoin;
  for (int press = 0; press < 2; ++press) Lobby().GaugeRewardBtn[1]->Press();
  EXPECT_EQ(User().TowerCoin - coins, 200);
  EXPECT_EQ(Milestones(), "!x---");

  game.Server.Control().SetClockOffset(UntilSeasonEnd + 15 * 60);
  Run(OpenLobby());
  EXPECT_EQ(Lobby().challengeFloor, 47);
  EXPECT_EQ(Milestones(), "-----");
  EXPECT_EQ(Lobby().MyRankItem->Score->Text(), "-");
  for (const auto [best, floor] : {std::pair(8, 1), {500, TopFloor}}) {
    SetBest(best);
    Run(OpenLobby());
    EXPECT_EQ(Lobby().challengeFloor, floor);
  }
}

// A floor can be won again: a start before the lobby's answer enters the floor that the lobby showed last.
TEST_F(TowerTest, AFloorWonAgainTakesNothingFromTheSeason) {
  OpenWithScore(41);
  OpenWithScore(30);
  EXPECT_EQ(Lobby().challengeFloor, 42);
}

TEST_F(TowerTest, AStartWithoutASeasonOrCutOffLeavesTheGamePlayable) {
  Hud().TowerButton->Press();
  PressStart();
  EXPECT_FALSE(Root::Instance()->IsLoadingStage);

  Run(OpenLobby());
  PressStart();
  EXPECT_TRUE(Root::Instance()->IsLoadingStage);
  ContentUI::Instance().CloseAllContent();
  EXPECT_FALSE(Root::Instance()->IsLoadingStage);
  Run(OpenLobby());
  Wait(3);
  EXPECT_TRUE(IsBack());
}

TEST_F(TowerTest, AnEmptyDeckCopiesTheMainOneAndIsEditedApart) {
  const std::vector<int> main = User().HeroSkillList;
  SaveManager::SetValue(User().TowerSkillList, std::vector(5, -1), Topic::Property);
  Run(OpenLobby());
  Lobby().SettingBtn->Press();
  EXPECT_EQ(User().TowerSkillList, main);

  TowerSettingPopup& setting = *Lobby().SettingPopup;
  setting.TowerSkillSlots[0]->Button->Press();
  setting.SkillSetting->Tabs[0]->Get<DeckCardTab>()->Slots[1]->Button->Press();
  EXPECT_EQ(User().TowerSkillList[1], -1);
  EXPECT_TRUE(setting.TowerSkillSlots[1]->IsEmpty());
  EXPECT_EQ(User().HeroSkillList, main);
  Lobby().SettingBtn->Press();
  EXPECT_EQ(User().TowerSkillList[1], -1);
}

TEST_F(TowerTest, TheShopSellsForTowerCoinsUpToItsLimits) {
  Root::Instance()->AddTowerCoin(4 * 250 - User().TowerCoin, Contents::NONE);
  Run(OpenLobby());
  Lobby().ShopBtn->Press();
  CoinShopItem& key = *Lobby().StorePopup->StoreItems.at(0);
  for (int press = 0; press < 4; ++press) key.BuyBtn->Press();
  EXPECT_EQ(User().TowerCoin, 250);
  EXPECT_EQ(User().TowerStoreBuyCountDic.at(0), 3);
  EXPECT_EQ(key.Remained->Text(), "0/3");
}

}  // namespace

}  // namespace kestrune
