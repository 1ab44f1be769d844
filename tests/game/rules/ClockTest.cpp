#include "engine/base/Log.h"
#include "engine/base/TextFormat.h"
#include "engine/ui/Label.h"
#include "game/data/Deployment.h"
#include "game/data/records/IAPData.h"
#include "game/data/records/WeeklyQuestData.h"
#include "game/hud/HUD.h"
#include "tests/game/rules/RulesTest.h"

namespace kestrune {
namespace {

using testing::ElementsAre;
using testing::SizeIs;

constexpr std::int64_t Hour = 3600, Day = 24 * Hour;
// The first 00:00 UTC after the game's start. A day and a week begin then.
constexpr std::int64_t Thursday = 1736985600;

class ClockTest : public RulesTest {
 protected:
  ClockTest() { GoOnline(); }

  void Start() {
    clock.CheckServerTime();
    Step(4);
  }
  // The server tells another time, as after a pause.
  void JumpTo(std::int64_t time) {
    serverTime = time;
    clock.CheckHttpServerTime();
    Step(4);
  }
  void Step(int tenths) {
    while (tenths-- > 0) world.Step(0.1f);
  }
  // Names the resets since the last call. Each is known by something that only it brings back.
  std::string TakeResets() {
    std::string resets;
    if (std::exchange(user.FarmAd, 0) == 2) resets += "day ";
    if (std::exchange(user.DungeonAds[0], 0) == 2) resets += "tickets ";
    user.WeeklyPackBuyCount.resize(1);
    if (std::exchange(user.WeeklyPackBuyCount[0], 1) == 0) resets += "week ";
    return resets;
  }
};

TEST_F(ClockTest, WeeksPassWithEveryResetOnce) {
  Start();
  EXPECT_EQ(TakeResets(), "day tickets week ");
  EXPECT_EQ(user.AccountInitTime, std::to_string(RunningGame::StartTime));
  for (int day = 0; day < 22; ++day) {
    JumpTo(Thursday + day * Day - 3);
    Step(10);
    EXPECT_EQ(TakeResets(), "") << day;
    Step(10);
    EXPECT_EQ(clock.NowTime, Thursday + day * Day);
    EXPECT_EQ(TakeResets(), day % 7 == 0 ? "day tickets week " : "day tickets ") << day;
    EXPECT_EQ(user.WeeklyQuestDay, std::min(day + 2, 7));
    JumpTo(Thursday + day * Day + 12 * Hour);
    EXPECT_EQ(TakeResets(), "") << day;
  }
}

TEST_F(ClockTest, DaysAwayBringOneResetEach) {
  Start();
  TakeResets();
  JumpTo(Thursday + 20 * Day + Hour);
  Step(30);
  EXPECT_EQ(TakeResets(), "day tickets week ");
  EXPECT_EQ(user.WeeklyQuestDay, 2);
  EXPECT_EQ(user.NextDungeonResetTime, std::to_string(Thursday + 21 * Day));
  EXPECT_EQ(user.NextWeeklyResetTime, std::to_string(Thursday + 21 * Day));
}

TEST_F(ClockTest, TellsOfEachDayOnceAndAfterItsResets) {
  Start();
  std::string days;
  clock.OnChangeDay.AddForever([&] { days += TakeResets() + "| "; });
  JumpTo(Thursday - 2);
  TakeResets();
  Step(30);
  EXPECT_EQ(std::exchange(days, {}), "day tickets week | ");
  JumpTo(Thursday + Day + 8 * Hour);
  Step(30);
  EXPECT_EQ(days, "day tickets | ");
}

TEST_F(ClockTest, EachOfTheSevenDaysCanBeFinishedOnItsDay) {
  user.PlayerLevel = user.BoxLevel = 50;
  user.DungeonLevel = {11, 1, 1, 1, 11};
  Start();
  std::string unfinished;
  for (int day = 1; day <= 7; ++day) {
    ASSERT_EQ(user.WeeklyQuestDay, day);
    for (const WeeklyQuestData& row : root->GameData->TableDataDic<WeeklyQuestData>())
      if (row.Day == day && user.WeeklyQuestDic.at(row.ID).Progress < row.Destination)
        unfinished += fmt::format("{} ", int(row.QuestType));
    JumpTo(Thursday + (day - 1) * Day + Hour);
  }
  // What is left is to be done on the day: kills, summons, clears and the like, and at last the day's own quest.
  EXPECT_THAT(unfinished, testing::Not(testing::ContainsRegex("(^| )(11|12|17|20|24) ")));
  EXPECT_THAT(unfinished, testing::HasSubstr("25 "));
}

TEST_F(ClockTest, AReadingJustBehindTheOwnCountDoesNotRepeatTheDay) {
  Start();
  JumpTo(Thursday - 1);
  TakeResets();
  JumpTo(Thursday - 2);
  Step(30);
  EXPECT_EQ(TakeResets(), "");
  EXPECT_EQ(user.WeeklyQuestDay, 2);
}

TEST_F(ClockTest, ResetTimesThatCannotBeRightAreReplaced) {
  Start();
  for (const std::string& stored : {std::string("soon"), std::to_string(Thursday + 60),
                                    std::to_string(Thursday + 21 * Day), std::string("9223372036854775807")}) {
    TakeResets();
    user.NextDungeonResetTime = user.NextWeeklyResetTime = stored;
    Step(10);
    EXPECT_EQ(TakeResets(), "tickets week ") << stored;
    EXPECT_EQ(user.NextWeeklyResetTime, std::to_string(Thursday));
  }
}

TEST_F(ClockTest, PingsAsOftenAsTheServerSaysAndRenewsTheTokenInTime) {
  Start();
  TakeCalls("/ping");
  Step(190);
  EXPECT_THAT(TakeCalls("/ping"), SizeIs(0));
  Step(20);
  EXPECT_THAT(TakeCalls("/ping"), SizeIs(1));

  clock.AccessTokenExpireTime = clock.NowTime + 599;
  Step(20);
  EXPECT_THAT(TakeCalls("/refresh_token"), SizeIs(1));
  EXPECT_THAT(TakeCalls("/ping"), SizeIs(1));

  // A renewal that never ended belongs to the previous login, and must not hold up this one.
  clock.refreshingToken = true;
  Start();
  Step(210);
  EXPECT_THAT(TakeCalls("/ping"), SizeIs(2));
}

TEST_F(ClockTest, WithoutAnyServerItRunsOnTheDeviceAlsoAfterAPause) {
  const Log::Capture quiet([](Log::Level, std::string_view) {});
  root->serverData = false;
  Deployment::Set("TIME_SERVER", "");
  Time::SetDeviceSeconds(Thursday + Hour);
  for (const bool isStart : {true, false}) {
    isStart ? clock.CheckServerTime() : clock.CheckHttpServerTime();
    while (clock.checkingServerTime) world.Step(0);
    Step(50);
    EXPECT_NEAR(clock.NowTime, Time::DeviceSeconds(), 1);
  }
  // A first start is no new day.
  EXPECT_EQ(user.WeeklyQuestDay, 0);
}

TEST_F(ClockTest, MembershipsAndLentCostumesEndOnTheirSecond) {
  Start();
  const std::int64_t end = clock.NowTime + 2;
  user.Membership2 = 1;
  user.Time_Membership2 = std::to_string(end);
  user.CustomizeItems = {500000, 501200};
  user.LimitTimeCustom = {{501200, end}};
  user.CustomizeDic[CustomizeType::Head] = 501200;
  Step(10);
  EXPECT_EQ(user.Membership2, 1);
  EXPECT_THAT(user.CustomizeItems, SizeIs(2));
  Step(10);
  EXPECT_EQ(user.Membership2, 0);
  EXPECT_THAT(user.CustomizeItems, ElementsAre(500000));
  EXPECT_EQ(user.CustomizeDic.at(CustomizeType::Head), 501000) << "the piece of the novice";
  EXPECT_EQ(root->HUD->CombatPower->Text(), FormatText("{0:N0}", root->GetAllCombatPower()));

  // The membership ends while the phone sleeps: nothing calls for a gift that is no longer there.
  user.Membership2 = 1;
  user.Time_Membership2 = std::to_string(Thursday);
  JumpTo(Thursday + Hour);
  Step(10);
  EXPECT_EQ(user.Membership2, 0);
  EXPECT_FALSE(root->HUD->MembershipNotice->IsShown());

  // Support can add a membership on the server, where no end is kept. The game then sets one.
  user.Membership3 = 1;
  Step(20);
  EXPECT_EQ(user.Membership3, 1);
  EXPECT_EQ(user.Time_Membership3, std::to_string(clock.NowTime / 86400 * 86400 + 31 * 86400));
}

TEST_F(ClockTest, ADayTopsUpTicketsSetsSeedsAndClearsEveryCounter) {
  user.Membership3 = 1;
  user.CookTicket = 5;
  user.FishingTicket = user.FertBasic = 0;
  user.SeedBasic = 9999;
  user.StoreBuyCountDic = {{3, 1}, {70, 2}};
  root->RefreshDailyData();
  EXPECT_EQ(std::tuple(user.CookTicket, user.FishingTicket, user.FertBasic), std::tuple(5, 4, 2));
  EXPECT_LT(user.SeedBasic, 9999);
  user.IsHouseUpgrading = true;
  user.HouseUpgradeTime = "1";
  const int seeds = user.SeedBasic;
  root->RefreshDailyData();
  EXPECT_EQ(user.SeedBasic, seeds + 1);
  EXPECT_THAT(user.StoreBuyCountDic, ElementsAre(std::pair(3, 0), std::pair(70, 0)));
}

TEST_F(ClockTest, AServerThatAsksForNoPauseIsNotFlooded) {
  server.OnCall = [this](const HttpCall&) {
    const Json token = Json::MakeObject({{"accessToken", "new"}, {"accessTokenExpiredAt", serverTime + 100}});
    const Json data = Json::MakeObject({{"time", serverTime}, {"next_ping_ms", 0}, {"accessToken", token}});
    return HttpReply::Make(200, Json::MakeObject({{"result", 0}, {"data", data}}).Write());
  };
  clock.AccessTokenExpireTime = 0;
  Start();
  Step(400);
  EXPECT_THAT(TakeCalls("/ping"), SizeIs(testing::AllOf(testing::Ge(6u), testing::Le(12u))));
  EXPECT_THAT(TakeCalls("/refresh_token"), SizeIs(2));
}

TEST_F(ClockTest, ExtremeNumbersOverflowNothing) {
  user.Tutorial = Tutorial::Transform;
  user.DragonLevel = std::numeric_limits<int>::max();
  EXPECT_GT(root->GetBonusDamageByDragonLevel(), 1e10f);
  EXPECT_TRUE(TimeManager::IsDifferentResetDay(std::numeric_limits<std::int64_t>::max(), Thursday, 9));
  root->RemoteData->ConsumeEventList = {{std::numeric_limits<int>::max(), "202501100900", "202501170900"}};
  user.EndDate = "202501100900";
  Start();
  EXPECT_EQ(user.EndDate, "202501170900");
}

TEST_F(ClockTest, EveryCounterOfTheDayComesBack) {
  // The value before the reset and after it.
  std::vector<std::tuple<int*, int, int>> counters = {{&user.DailyKillCount, 7, 0},
                                                      {&user.KillCountDest, 900, 300},
                                                      {&user.KillRubyReward, 3, 0},
                                                      {&user.GuildDonate, 2, 0},
                                                      {&user.FertBasic, 1, 1},
                                                      {&user.NotiReward.at(0), 1, 0},
                                                      {&user.MemGetReward.at(0), 1, 0},
                                                      {&user.DailyPackBuyCount.emplace_back(), 2, 0},
                                                      {&user.PVPStoreBuyCountDic[0], 2, 0},
                                                      {&user.GuildStoreBuyCountDic[0], 2, 0}};
  const std::pair<int*, int> tickets[] = {
      {&user.GuildDungeonTicket, 2}, {&user.GuildBossTicket, 2}, {&user.WorldBossTicket, 2}, {&user.PVPTicket, 5},
      {&user.LumberyTicket, 1},      {&user.FishingTicket, 3},   {&user.CookTicket, 3},      {&user.DungeonTicket1, 2},
      {&user.DungeonTicket2, 2},     {&user.DungeonTicket3, 2},  {&user.DungeonTicket4, 2},  {&user.DungeonTicket5, 2}};
  for (const auto& [ticket, number] : tickets) counters.emplace_back(ticket, number - 1, number);
  for (int* ads : {&user.FarmAd, &user.FarmStructureAd, &user.HeroTrainingAd, &user.DragonTrainingAd,
                   &user.DragonSwordAd, &user.FishingAd, &user.LabAd, &user.DragonTripAd, &user.OfflineAd,
                   &user.BoxLevelUpAd, &user.JewelAd1, &user.JewelAd2, &user.RuneAd1, &user.RuneAd2})
    counters.emplace_back(ads, 0, 2);
  for (int* gift : {&user.SRankFree, &user.KRankFree, &user.FirstCharFree, &user.FirstDragonFree, &user.FirstSlotFree,
                    &user.RPackFree, &user.TotalSpendFree, &user.CostumeFree, &user.PackFree, &user.EventPackFree,
                    &user.ConsumeFree, &user.RuneFree, &user.JewelFree, &user.ConsumeRankFree, &user.NewMapFree})
    counters.emplace_back(gift, 1, 0);
  auto& daily = user.DailyQuestDic.begin()->second;
  auto& roulette = user.RouletteQuestDic.begin()->second;
  counters.insert(counters.end(), {{&daily.Progress, 1, 0}, {&roulette.Progress, 1, 0}});
  for (const auto& [counter, before, after] : counters) *counter = before;
  daily.GetReward = roulette.GetReward = user.DailyQuestPointRewardGet.at(4) = true;
  user.ShowGachaNotice = false;
  root->RefreshDailyData();
  root->RefreshCustomHourData();
  for (std::size_t i = 0; i < counters.size(); ++i) EXPECT_EQ(*std::get<0>(counters[i]), std::get<2>(counters[i])) << i;
  EXPECT_FALSE(daily.GetReward || roulette.GetReward || user.DailyQuestPointRewardGet[4]);
  EXPECT_TRUE(user.ShowGachaNotice);

  // Tickets that were won or bought beyond the day's number stay.
  for (const auto& [ticket, number] : tickets) *ticket = number + 1;
  root->RefreshDailyData();
  root->RefreshCustomHourData();
  for (std::size_t i = 0; i < std::size(tickets); ++i) EXPECT_EQ(*tickets[i].first, tickets[i].second + 1) << i;
}

TEST_F(ClockTest, ANewEventStartsItsProgressAnewOnce) {
  RemoteData& remote = *root->RemoteData;
  remote.ConsumeEventList = {{1, "202501100900", "202501170900"}};
  remote.TotalSpendEventList = {{0, "202501100900", "202501170900"}};
  remote.RouletteEventStartTime = "202501100900";
  remote.RouletteEventEndTime = "202501170900";
  user.EndDate = user.TotalSpendEndDate = user.RouletteEndDate = "202501100900";
  user.RouletteStartDate = "202501030900";
  const auto progress = [&] { return std::tie(user.EventStep, user.TotalSpendRewardGet[0], user.RouletteStep); };
  progress() = std::tuple(3, 1, 7);
  const auto& products = root->GameData->TableDataDic<IAPData>();
  const int package = std::ranges::find(products, 102, &IAPData::Type)->ID;
  user.IAPBuyCountDic[package] = user.EventProgress = user.RoulettePlayCount = user.TotalSpendPoint = 4;
  user.ConsumePackBuyCount = user.ConPackBuyCount = {2};
  user.RouletteRewardGet.at(0) = true;
  user.RouletteQuestDic.begin()->second.Progress = 1;
  Start();
  EXPECT_THAT((std::array{user.IAPBuyCountDic[package], user.EventProgress, user.RoulettePlayCount,
                          int(user.TotalSpendPoint), user.ConsumePackBuyCount[0], int(user.RouletteRewardGet[0]),
                          user.RouletteQuestDic.begin()->second.Progress}),
              testing::Each(0));
  EXPECT_EQ(user.ConPackBuyCount[0], 2) << "the roulette's packages are sold once";
  EXPECT_EQ(progress(), std::tuple(1, 0, 0));
  EXPECT_FALSE(user.EventQuest.empty());
  progress() = std::tuple(3, 1, 7);
  Step(30);
  EXPECT_EQ(progress(), std::tuple(3, 1, 7));

  // Who has never seen a roulette keeps what he has collected for it.
  user.RouletteStartDate = "202504280000";
  user.RouletteEndDate = "202501100900";
  Step(10);
  EXPECT_EQ(user.RouletteStartDate, "202501100900");
  EXPECT_EQ(user.RouletteStep, 7);
}

TEST_F(ClockTest, AGameLeftOpenMeetsTheNextLuckyBoard) {
  root->RemoteData->RouletteEventStartTime = user.RouletteStartDate = "202501020900";
  root->RemoteData->RouletteEventEndTime = user.RouletteEndDate = "202501160900";
  server.OnCall = [otherwise = server.OnCall](const HttpCall& call) {
    if (!call.address.ends_with("/auth/remote_data")) return otherwise(call);
    return HttpReply::Make(200, R"({"result":0,"data":{"remote":{"AUTOSAVETIME":7,)"
                                R"("ROULETTE_EVENT_START":"202501160900","ROULETTE_EVENT_END":"202501300900"}}})");
  };
  user.RouletteStep = 7;
  Start();
  JumpTo(Thursday - 1);
  Step(20);
  EXPECT_FALSE(root->CanAttendRouletteEvent());
  JumpTo(Thursday + 600);
  Step(20);
  EXPECT_TRUE(root->CanAttendRouletteEvent());
  EXPECT_EQ(user.RouletteStep, 0);
  EXPECT_EQ(root->RemoteData->AutoSaveTime, 60);
  // While no next board is announced, the server is not asked again and again.
  Time::SetDeviceSeconds(Thursday + 20 * Day);
  JumpTo(Thursday + 20 * Day);
  Step(100);
  EXPECT_THAT(TakeCalls("/auth/remote_data"), SizeIs(1));
}

TEST_F(ClockTest, AServerThatIsAheadForAMomentIsNotAskedForItsEvents) {
  Start();
  JumpTo(Thursday + 400 * Day);
  Step(36000);
  EXPECT_THAT(TakeCalls("/auth/remote_data"), SizeIs(0));
  // A date that is put ahead on the device moves a local server's clock, too. After such a leap the game waits an hour.
  JumpTo(Thursday);
  JumpTo(Thursday + 400 * Day);
  Time::SetDeviceSeconds(Thursday + 400 * Day);
  Step(20);
  EXPECT_THAT(TakeCalls("/auth/remote_data"), SizeIs(0));
}

TEST_F(ClockTest, RanksCloseTenMinutesAroundAReset) {
  const std::tuple<std::int64_t, bool, bool> cases[] = {{-601, false, false}, {-600, true, true}, {600, true, true},
                                                        {601, false, false},  {Day, true, false}, {-Day, true, false}};
  for (const auto& [offset, daily, weekly] : cases) {
    clock.NowTime = Thursday + offset;
    EXPECT_EQ(std::pair(root->IsDailyRankResetTime(), root->IsWeeklyRankResetTime()), std::pair(daily, weekly))
        << offset;
  }
}

TEST(KoreanTime, ReadsExactlyOneFormOfDates) {
  const Log::Capture quiet([](Log::Level, std::string_view) {});
  EXPECT_EQ(TimeManager::ConvertKoreanDateToUnix("202501160900"), Thursday);
  for (const char* text : {"", "20250116", "2025011609000", "202502300900", "202501162400", "2025-1160900"})
    EXPECT_EQ(TimeManager::ConvertKoreanDateToUnix(text), 0) << text;
}

}  // namespace
}  // namespace kestrune
