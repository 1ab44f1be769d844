#include <regex>
#include <set>

#include "game/state/documents/Topics.h"
#include "tests/game/rules/RulesTest.h"

namespace kestrune {
namespace {

using testing::ElementsAre;

constexpr std::int64_t Hour = 3600, Day = 24 * Hour, Year = 365 * Day;

class WrongClockTest : public RulesTest {
 protected:
  WrongClockTest() {
    GoOnline();
    user.AnimalDatas.emplace_back();
    user.PVPRecords.emplace_back();
  }

  void LogIn(std::int64_t time) { LogIn(time, time); }
  void LogIn(std::int64_t time, std::int64_t deviceTime) {
    Time::SetDeviceSeconds(deviceTime);
    serverTime = time;
    clock.CheckServerTime();
    Wait(0.4f);
  }

  // Whatever a document keeps under a name that speaks of a time.
  static inline const std::regex Times{R"((\w*Time\w*)(\\*":\\*"?)(\d+))"};
  void SetTimes(std::int64_t time) {
    for (const UserData::DataType topic : AllTopics)
      if (!UserData::GetSaveTable(topic).empty())
        user.SetSaveData(
            topic,
            Json::Parse(std::regex_replace(user.GetSaveData(topic), Times, "$01$02" + std::to_string(time))).value());
  }
  std::set<std::string> NamesBut(std::int64_t time) {
    std::set<std::string> names;
    for (const UserData::DataType topic : AllTopics) {
      const std::string document = user.GetSaveData(topic);
      for (std::sregex_iterator found(document.begin(), document.end(), Times), end; found != end; ++found)
        if ((*found)[3] != std::to_string(time)) names.insert((*found)[1]);
    }
    return names;
  }
};

TEST_F(WrongClockTest, EveryWaitGoesOnAsItWasLastSeen) {
  constexpr std::int64_t Now = RunningGame::StartTime;
  for (const std::int64_t error : {4 * Year, Day + 1}) {
    SetTimes(Now + error + Hour);
    user.LastPlayTime = std::to_string(Now + error);
    LogIn(Now);
    // These do not move: the clock's own times, which have rules of their own, and the ends of offers and memberships.
    EXPECT_THAT(NamesBut(Now + Hour),
                ElementsAre("AccountInitTime", "LastPlayTime", "NextDungeonResetTime", "NextWeeklyResetTime",
                            "Time_FirstBuyChar", "Time_FirstBuySlot", "Time_Membership2", "Time_Membership3"));
    EXPECT_EQ(user.Time_Membership2, std::to_string(Now + error + Hour));
  }
  // A wait that would move to a time before 1970 is over. It must not become 0, which means that nothing was begun.
  user.SpotUpgradeTime = std::to_string(Now + Hour);
  user.LastPlayTime = std::to_string(Now + 74 * Year);
  LogIn(Now);
  EXPECT_GT(std::stoll(user.SpotUpgradeTime), 0);
  EXPECT_LT(std::stoll(user.SpotUpgradeTime), Now);
}

TEST_F(WrongClockTest, NothingMovesForADayNorWhileThePresentClockIsWrong) {
  const std::string end = user.BoxLevelUpTime = std::to_string(RunningGame::StartTime + 2 * Day);
  user.LastPlayTime = std::to_string(RunningGame::StartTime + Day);
  LogIn(RunningGame::StartTime);
  EXPECT_EQ(user.BoxLevelUpTime, end);
  // A computer without a battery begins in 2000.
  LogIn(946684800);
  LogIn(RunningGame::StartTime);
  EXPECT_EQ(user.BoxLevelUpTime, end);
  // The clock of a server that was restored from a copy may be behind.
  LogIn(RunningGame::StartTime - 7 * Day, RunningGame::StartTime);
  EXPECT_EQ(user.BoxLevelUpTime, end);
}

TEST_F(WrongClockTest, EventsOfTheWrongTimeAreOverAndThePresentOnesGoOn) {
  struct Event {
    const char *start, *end;
  };
  constexpr Event Present{"202701100900", "202701240900"}, Next{"202701240900", "202702070900"},
      Then{"203101090900", "203101230900"};
  const std::int64_t now = TimeManager::ConvertKoreanDateToUnix("202701120900");
  const auto list = [&](const Event& event) {
    root->RemoteData->ConsumeEventList = {{1, event.start, event.end}};
    root->RemoteData->TotalSpendEventList = {{0, event.start, event.end}};
    root->RemoteData->RouletteEventStartTime = event.start;
    root->RemoteData->RouletteEventEndTime = event.end;
  };
  const auto progress = [&] { return std::tie(user.EventStep, user.TotalSpendRewardGet[0], user.RouletteStep); };
  const auto play = [&](const Event& event, std::int64_t error) {
    user.LastPlayTime = std::to_string(now + error);
    user.EndDate = user.TotalSpendEndDate = user.RouletteEndDate = event.end;
    user.RouletteStartDate = event.start;
    progress() = std::tuple(3, 1, 7);
    LogIn(now);
    Wait(2);
  };
  list(Present);
  play(Present, 3 * Day);
  EXPECT_EQ(progress(), std::tuple(3, 1, 7));
  for (const auto& [event, error] : {std::pair(Next, 13 * Day), {Then, 4 * Year}}) {
    play(event, error);
    EXPECT_EQ(progress(), std::tuple(1, 0, 0)) << event.start;
  }

  // The clock is set right while the game is open, which then asks for the present events.
  list(Then);
  play(Then, 4 * Year);
  list(Present);
  LogIn(now + Hour);
  Wait(2);
  EXPECT_EQ(progress(), std::tuple(1, 0, 0));
  EXPECT_THAT((std::array{user.EndDate, user.TotalSpendEndDate, user.RouletteEndDate}), testing::Each(Present.end));
}

}  // namespace
}  // namespace kestrune
