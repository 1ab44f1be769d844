#include "engine/base/TextFormat.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/arena/ranking/RankPanel.h"
#include "game/data/GameData.h"
#include "game/data/records/RouletteData.h"
#include "game/net/RemoteData.h"
#include "game/net/requests/Ranking.h"
#include "game/quests/events/ConsumeEventPopup.h"
#include "game/quests/events/ConsumeEventRankPopup.h"
#include "game/quests/events/ConsumeEventRewardPopup.h"
#include "game/quests/events/ConsumeEventSteps.h"
#include "game/quests/events/ConsumeLegendShopItem.h"
#include "game/quests/events/RouletteGauge.h"
#include "game/quests/events/RouletteItem.h"
#include "game/quests/events/RoulettePackagePopup.h"
#include "game/quests/events/RoulettePopup.h"
#include "game/quests/events/RouletteQuestPopup.h"
#include "game/quests/lists/QuestList.h"
#include "game/quests/lists/QuestRow.h"
#include "game/rules/TimeManager.h"
#include "game/shop/offers/TotalSpendPopup.h"
#include "game/state/SaveManager.h"
#include "game/ui/ContentUI.h"
#include "game/ui/Countdown.h"
#include "game/ui/PopupManager.h"
#include "game/ui/RewardWindow.h"
#include "harness/EventClock.h"
#include "harness/Onlooker.h"
#include "tests/game/PlayedGameTest.h"

namespace kestrune {

namespace {

using testing::ElementsAre;
using Topic = UserData::DataType;
// Beyond the ten minutes around an event's end in which nothing can be joined.
constexpr int Margin = 15 * 60;

class EventsTest : public PlayedGameTest {
 protected:
  EventsTest() {
    SetEventClock(game.Server, Margin);
    Run(game.Play("ready-month"));
  }

  static Root& Game() { return *Root::Instance(); }
  static bool ShowsRewards() { return Hud().RewardWindow->object->IsShown(); }
  static void CloseRewards() {
    ASSERT_TRUE(BootedGame::RunUntil(ShowsRewards));
    ASSERT_TRUE(BootedGame::RunUntil([] { return Hud().RewardWindow->CloseBtn->Press(), !ShowsRewards(); }));
  }
  static void PressBack() { PopupManager::Instance()->Stack().back()->OnBackButtonPressed(); }
  // Ends the game, and starts it again so many seconds behind the start of the first event.
  void ComeBackAt(int seconds) {
    Game().SaveManger->Save();
    Wait(0.5f);
    world.reset();
    SetEventClock(game.Server, seconds);
    world.emplace();
    Run(game.Play("ready-month"));
  }
  void MoveClockTo(int seconds) {
    SetEventClock(game.Server, seconds);
    Game().TimeManager->CheckHttpServerTime();
    Wait(1.5f);
  }
};

TEST_F(EventsTest, TheNextTotalSpendEventBeginsInARunningGame) {
  ComeBackAt(EventSeconds - Margin);
  Hud().TotalSpendBtn->Press();
  SaveManager::SetValue(User().TotalSpendPrice, Decimal(5), Topic::UserInfo);
  const auto rubies = User().Dia;
  MoveClockTo(EventSeconds + Margin);
  EXPECT_TRUE(Game().CanAttendTotalSpend());
  EXPECT_THAT(ContentUI::Instance().TotalSpendPopup->Timer->Text->Text(), testing::StartsWith("13d"));
  // The rewards that were reached are paid at once. They wait to be shown, but not to another account.
  EXPECT_EQ(User().Dia - rubies, 300 + 600);
  User().SetAccountInfo(UserData::AccountInfoType::AccountID, "another");
  ContentUI::Instance().CloseAllContent();
  Wait(1);
  EXPECT_FALSE(ShowsRewards());
}

TEST_F(EventsTest, TheFestivalsClockRunsToTheMomentAtWhichItCloses) {
  constexpr int Closes = EventSeconds - 600;
  MoveClockTo(Closes - 55 * 60);
  Hud().ConsumeEventButton->Press();
  const ConsumeEventPopup& festival = *ContentUI::Instance().ConsumeEventPopup;
  EXPECT_TRUE(festival.object->IsShownInTree());
  EXPECT_THAT(festival.Timer->Text->Text(), testing::StartsWith("00:5"));
  MoveClockTo(Closes);
  EXPECT_FALSE(festival.object->IsShownInTree());
}

class RouletteTest : public EventsTest {
 protected:
  static RoulettePopup& Open(int coins) {
    Game().AddRouletteCoin(coins - User().RouletteCoin, Contents::NONE);
    Hud().RouletteButton->Press();
    return *ContentUI::Instance().RoulettePopup;
  }
};

TEST_F(RouletteTest, EachRollMovesOneToTwelveCellsAroundTheRingAndPaysItsCell) {
  const RouletteRolls rolls = RouletteRolls::Settle(300);
  const auto cells = Game().GameData->TableDataDic<RouletteData>();
  int step = rolls.startStep;
  for (int i = 0; i < 300; ++i) {
    step = (step + rolls.moveCounts.at(i)) % 14;
    ASSERT_EQ(rolls.rewardSteps.at(i), step);
    ASSERT_EQ(rolls.itemDatas.at(i).ID, cells.Find(step)->ItemKey);
    ASSERT_EQ(rolls.itemDatas.at(i).Count, cells.Find(step)->CountValue);
  }
  EXPECT_EQ(User().RouletteStep, step);
  EXPECT_EQ(std::ranges::min(rolls.moveCounts), 1);
  EXPECT_EQ(std::ranges::max(rolls.moveCounts), 12);
}

TEST_F(RouletteTest, APressIsSettledAtOnceWhetherItIsSkippedOrWatched) {
  RoulettePopup& roulette = Open(11);
  const auto holdings = [] { return std::tuple(User().Dia, User().SkillTicket, User().RouletteStep); };
  roulette.PlayBtn->Press();
  const auto settled = holdings();
  roulette.PlayBtn->Press();
  PressBack();
  EXPECT_TRUE(roulette.object->IsShown());
  EXPECT_EQ(User().RouletteCoin, 1);
  EXPECT_EQ(User().RoulettePlayCount, 10);
  EXPECT_EQ(roulette.Gauge->PlayCount->Text(), "0");
  // As under a guide that waits for the window to close.
  Time::SetScale(0);
  roulette.SkipBtn->Press();
  ASSERT_TRUE(BootedGame::RunUntil(ShowsRewards, 1));
  Time::SetScale(1);
  EXPECT_EQ(Hud().RewardWindow->Items.size(), 10u);
  EXPECT_EQ(holdings(), settled);
  EXPECT_EQ(roulette.Gauge->PlayCount->Text(), "10");
  EXPECT_EQ(roulette.Gauge->RoulleteGauge->Fill, 0);
  CloseRewards();

  const int from = User().RouletteStep;
  const double start = Time::RealNow();
  roulette.PlayBtn->Press();
  const auto& landing = *roulette.Board->RouletteItem.at(User().RouletteStep);
  ASSERT_TRUE(BootedGame::RunUntil([&] { return landing.SelectEffect->object->IsShown(); }, 2));
  ASSERT_TRUE(BootedGame::RunUntil(ShowsRewards));
  EXPECT_NEAR(Time::RealNow() - start, 1.3 + 0.05 * ((User().RouletteStep - from + 14) % 14), 0.1);
  EXPECT_FALSE(landing.Icon->object->IsShown());
  CloseRewards();
  roulette.PlayBtn->Press();
  EXPECT_TRUE(Onlooker::Reads(100030));
  EXPECT_EQ(User().RoulettePlayCount, 11);
}

TEST_F(RouletteTest, GaugeRewardsAreTakenTogetherButTheLastAlone) {
  SaveManager::SetValue(User().RoulettePlayCount, 60, Topic::RouletteQuest);
  const RouletteGauge& gauge = *Open(0).Gauge;
  const auto rubies = User().Dia;
  gauge.GaugeRewardBtn[2]->Press();
  EXPECT_THAT(User().RouletteRewardGet, ElementsAre(true, true, true, false, false));
  gauge.GaugeRewardBtn[0]->Press();
  gauge.GaugeRewardBtn[4]->Press();
  EXPECT_EQ(User().Dia - rubies, 300);
  EXPECT_FALSE(Game().HasDragon(6));

  SaveManager::SetValue(User().RoulettePlayCount, 150, Topic::RouletteQuest);
  gauge.GaugeRewardBtn[4]->Press();
  EXPECT_THAT(User().RouletteRewardGet, ElementsAre(true, true, true, false, true));
  EXPECT_TRUE(Game().HasDragon(6));
  EXPECT_EQ(Open(0).Gauge->RewardCounts[4]->Text(), "1");

  // The next event has the same dragon, for which the legend shop asks 3000 coins.
  SaveManager::SetListIdx(User().RouletteRewardGet, 4, false, Topic::RouletteQuest);
  const int coins = User().EventCoin;
  gauge.GaugeRewardBtn[4]->Press();
  EXPECT_EQ(User().EventCoin - coins, 3000);
}

TEST_F(RouletteTest, MissionsAndFreeRubiesPayOnceADay) {
  RoulettePopup& roulette = Open(0);
  roulette.MissionBtn->Press();
  const QuestList& list = *roulette.QuestPopup->QuestItems;
  Game().AddRouletteQuestProgress(RouletteQuestType::ArenaPlay, 1);
  Game().AddRouletteQuestProgress(RouletteQuestType::WorldBossPlay, 3);
  Wait(0.1f);
  EXPECT_EQ(list.Rows[0]->ProgressText->Text(), "1/1");
  EXPECT_TRUE(roulette.MissionNotice->IsShown());
  list.Rows[0]->rewardButton->Press();
  EXPECT_EQ(User().RouletteCoin, 2);
  EXPECT_FALSE(roulette.MissionNotice->IsShown());
  EXPECT_TRUE(list.Rows.back()->HasGetReward->IsShown());

  roulette.PackageBtn->Press();
  const auto rubies = User().Dia;
  for (int press = 0; press < 2; ++press) roulette.PackagePopup->RubyButton->Press();
  EXPECT_EQ(User().Dia - rubies, Game().RemoteData->DailyFreeDia);
  EXPECT_FALSE(roulette.PackageDot->IsShown());
  Game().RefreshDailyData();
  EXPECT_FALSE(list.Rows.back()->HasGetReward->IsShown());
}

TEST_F(RouletteTest, AnEventThatEndsDuringARollLeavesNothingStuck) {
  ComeBackAt(EventSeconds - Margin);
  RoulettePopup& roulette = Open(25);
  roulette.PlayBtn->Press();
  RemoteData& remote = *Game().RemoteData;
  MoveClockTo(EventSeconds + Margin);
  EXPECT_FALSE(roulette.object->IsShown());

  remote.RouletteEventStartTime = std::exchange(remote.RouletteEventEndTime, "202601010900");
  Wait(1.5f);
  Open(15).PlayBtn->Press();
  EXPECT_EQ(User().RouletteCoin, 5);
  EXPECT_EQ(User().RoulettePlayCount, 10);
}

TEST_F(RouletteTest, TheNextEventKeepsOnlyTheCoins) {
  Open(13).PlayBtn->Press();
  ComeBackAt(3600);
  EXPECT_EQ(User().RoulettePlayCount, 10);
  EXPECT_TRUE(Open(User().RouletteCoin).Gauge->GetRewardNotice[0]->IsShown());
  // Rewards that were reached are paid, also those of the spending event that ends with it, and both lists are shown.
  SaveManager::SetValue(User().TotalSpendPrice, Decimal(5), Topic::UserInfo);
  const auto rubies = User().Dia;
  ComeBackAt(EventSeconds + Margin);
  for (const std::size_t rewards : {3, 1}) {
    CloseRewards();
    EXPECT_EQ(Hud().RewardWindow->Items.size(), rewards);
  }
  EXPECT_EQ(User().Dia - rubies, 300 + 600 + 300);
  EXPECT_EQ(User().RouletteCoin, 3);
  EXPECT_EQ(User().RouletteStep, 0);
  EXPECT_FALSE(Open(3).Gauge->GetRewardNotice[0]->IsShown());
}

class SpendEventTest : public EventsTest {
 protected:
  static ConsumeEventPopup& Open() {
    Hud().ConsumeEventButton->Press();
    return *ContentUI::Instance().ConsumeEventPopup;
  }
  static void Spend(int tickets) {
    const Item ticket =
        std::array{Item::SkillTicket, Item::CoworkerTicket, Item::RelicTicket}.at(Game().RemoteData->ConsumeEvent());
    Game().AddRewardByID(ticket, tickets);
    Game().AddRewardByID(ticket, -tickets);
    Wait(0.1f);
  }
  static std::vector<std::string> Progress(const ConsumeEventSteps& steps) {
    std::vector<std::string> texts;
    for (const Ref<QuestRow>& row : steps.Items->Rows) texts.push_back(row->ProgressText->Text());
    return texts;
  }
};

TEST_F(SpendEventTest, EachStepOpensTheNextUntilAllAreDone) {
  const ConsumeEventSteps& steps = *Open().Steps;
  const int coins = User().EventCoin;
  Spend(45);
  steps.StepButton[1]->Press();
  EXPECT_THAT(Progress(steps), ElementsAre("20/20", "40/40", "45/60"));
  steps.Items->Rows[1]->rewardButton->Press();
  EXPECT_THAT(Progress(steps), ElementsAre("45/60", "20/20", "40/40"));
  EXPECT_EQ(steps.StepRewardText->Text(), "2/3");
  steps.StepRewardBtn->Press();
  EXPECT_EQ(User().EventStep, 1);

  for (int step = 1; step <= 5; ++step) {
    if (step > 1) EXPECT_EQ(Progress(steps)[0], FormatText("0/{0}", 20 * step));
    Spend(60 * step);
    steps.Items->Rows[0]->rewardButton->Press();
    EXPECT_TRUE(steps.StepDot->IsShown());
    // The reward is that of the player's step, whichever is shown.
    steps.StepButton[0]->Press();
    EXPECT_EQ(steps.StepRewardGet->IsShown(), step > 1);
    steps.StepRewardBtn->Press();
  }
  steps.StepRewardBtn->Press();
  EXPECT_EQ(User().EventStep, 6);
  EXPECT_TRUE(steps.StepRewardGet->IsShown());
  EXPECT_THAT(Progress(steps), ElementsAre("100/100", "200/200", "300/300"));
  EXPECT_EQ(User().EventCoin - coins, 20 * 15 + 5 * 10);

  ComeBackAt(EventSeconds + Margin);
  EXPECT_THAT(Progress(*Open().Steps), ElementsAre("0/20", "0/40", "0/60"));
  EXPECT_EQ(User().EventCoin - coins, 20 * 15 + 5 * 10);
}

TEST_F(SpendEventTest, AnOpenWindowFollowsARollover) {
  ComeBackAt(EventSeconds - Margin);
  ConsumeEventPopup& event = Open();
  const int coins = User().EventCoin;
  Spend(60);
  event.RankButton->Press();
  Wait(0.5f);
  MoveClockTo(EventSeconds + Margin);
  EXPECT_TRUE(event.Popup[ConsumeEventPopup::MainPage]->IsShownInTree());
  EXPECT_THAT(Progress(*event.Steps), ElementsAre("0/20", "0/40", "0/60"));
  EXPECT_EQ(User().EventProgress, 0);
  // Rewards that were reached but not taken are paid, the step's own one too, and shown once the window is closed.
  EXPECT_EQ(User().EventCoin - coins, 20 + 10);
  EXPECT_FALSE(ShowsRewards());
  PressBack();
  CloseRewards();
  EXPECT_EQ(Hud().RewardWindow->Items.size(), 2);
}

TEST_F(SpendEventTest, TheEndClosesEveryPage) {
  ComeBackAt(EventSeconds - Margin);
  ConsumeEventPopup& event = Open();
  event.RankButton->Press();
  Wait(0.5f);
  event.RankPopup->RewardBtn->Press();
  MoveClockTo(EventSeconds - 590);
  EXPECT_FALSE(event.object->IsShown());
  EXPECT_THAT(PopupManager::Instance()->Stack(), testing::IsEmpty());
}

TEST_F(SpendEventTest, TheLegendShopSellsADragonOnceAndCardsWhileTheCoinsLast) {
  ConsumeEventPopup& event = Open();
  event.CategoryBtn[ConsumeEventPopup::LegendTab]->Press();
  Game().AddEventCoin(4300 - User().EventCoin, Contents::NONE);
  for (int press = 0; press < 2; ++press) event.LegendItemList.at(0)->BuyBtn->Press();
  EXPECT_TRUE(Game().HasDragon(7) && Onlooker::Reads(90921));
  EXPECT_EQ(event.EventCoin->Text(), "1300");
  for (int press = 0; press < 3; ++press) event.LegendItemList.at(1)->BuyBtn->Press();
  EXPECT_EQ(User().EventCoin, 100);
  EXPECT_TRUE(User().CoworkerDic.contains(21) && Onlooker::Reads(100022));
  const auto looksForSale = [&](int coins) {
    Game().AddEventCoin(coins - User().EventCoin, Contents::NONE);
    return event.LegendItemList.at(1)->BuyBtn->Image()->Sprite != Sprite::Find("ui_cha_gray_btn");
  };
  EXPECT_TRUE(looksForSale(600) && !looksForSale(599));
}

TEST_F(SpendEventTest, RanksAreLoadedAgainOnlyAfterASpendOrFiveMinutes) {
  ConsumeEventPopup& event = Open();
  const auto loads = [&] {
    game.Server.Control().TakeRequests();
    event.RankButton->Press();
    Wait(1);
    event.RankPopup->RewardBtn->Press();
    PressBack();
    EXPECT_TRUE(event.RankPopup->object->IsShown());
    PressBack();
    EXPECT_TRUE(event.Popup[ConsumeEventPopup::MainPage]->IsShownInTree());
    return std::ranges::count_if(game.Server.Control().TakeRequests(),
                                 [](const auto& request) { return request.path.ends_with("toprankers"); });
  };
  EXPECT_EQ(loads(), 1);
  EXPECT_EQ(loads(), 0);
  Spend(7);
  EXPECT_EQ(loads(), 1);
  EXPECT_EQ(event.RankPopup->Panel->MyRankItem->Score->Text(), "7");
  Game().TimeManager->NowTime += 301;
  EXPECT_EQ(loads(), 1);
  // After a change of account, the ranks are loaded anew.
  Game().Ranking = Held<Ranking>::Make();
  EXPECT_EQ(loads(), 1);

  const auto rubies = User().Dia;
  for (int press = 0; press < 2; ++press) event.RankPopup->RubyButton->Press();
  EXPECT_EQ(User().Dia - rubies, 100);
  EXPECT_FALSE(event.RankDot->IsShown());
}

}  // namespace

}  // namespace kestrune
