#include <fmt/format.h>
#include <gmock/gmock.h>

#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "game/net/requests/Profile.h"
#include "game/net/requests/Ranking.h"
#include "game/state/SaveManager.h"
#include "tests/game/net/LocalServerTest.h"

namespace kestrune {

namespace {

using testing::ElementsAre, testing::IsEmpty, testing::SizeIs;

constexpr std::string_view Team = R"("SkillList":[],"CoworkerList":[])";

std::string Entry(std::string_view deckKey, int id, std::string_view name, double score, int rank,
                  std::string_view deck = Team) {
  return fmt::format(R"({{"account_id":{},"nickname":"{}","score":{},"rank":{},"{}":["",{{{}}}]}})", id, name, score,
                     rank, deckKey, deck);
}

Json List(const std::vector<std::string>& entries) {
  return Json::Parse(fmt::format("[{}]", fmt::join(entries, ","))).value();
}

template <class Row>
std::string Table(const RankRows<Row>& rows) {
  std::string text;
  for (const Held<Row>& row : rows) text += fmt::format("{}:{}:{} ", row->Rank, row->Nickname, row->Score);
  return text;
}

class RankListsTest : public LocalServerTest {
 protected:
  RankListsTest() {
    root->UserData->AccountInfoDic[UserData::AccountInfoType::NickName] = "Me";
    root->UserData->AccountInfoDic[UserData::AccountInfoType::AccountID] = "99";
  }
  void AnswerProfiles(std::string data, int times = 1) {
    server.Control().Add({.path = "/user/get/player_data", .times = times, .data = std::move(data)});
  }
  // Profiles are read over several frames.
  void AwaitProfiles() {
    Settle();
    for (int frame = 0; frame < 10; ++frame) World::Get().Step(0.02f);
  }

  Ranking& lists = *(root->Ranking = Held<Ranking>::Make());
  const Log::Capture quiet{[](Log::Level, std::string_view) {}};
};

TEST_F(RankListsTest, PutsTheOwnRecordInItsPlace) {
  const auto stage = [](auto... values) { return Entry("stage_deck", values...); };
  const std::vector others = {stage(1, "A", 30.0, 0), stage(2, "B", 10.0, 1)};
  const struct {
    std::vector<std::string> entries;
    int myRank, myScore;
    const char* table;
    int shownRank;
  } cases[] = {{{}, 3, 12, "1:Me:12 ", 1},
               {{stage(1, "A", 30.0, 0), stage(99, "Me", 5.0, 1)}, 1, 40, "1:Me:40 2:A:30 ", 1},
               {others, 49, 20, "1:A:30 2:Me:20 ", 2},
               {others, 50, 20, "1:A:30 2:B:10 ", 51},
               {others, 3, 0, "1:A:30 2:B:10 ", 4},
               {others, -1, 20, "1:A:30 -1:Me:20 ", -1},
               {{stage(1, "A", 30.0, -1), stage(2, "B", 10.0, 7)}, -1, 0, "-1:A:30 2:B:10 ", -1}};
  for (const auto& each : cases) {
    lists.StageRankInfo.LoadRank(List(each.entries), each.myRank, each.myScore);
    EXPECT_EQ(Table(lists.StageRankInfo.StageRankDatas()), each.table);
    EXPECT_EQ(lists.StageRankInfo.MyRankData()->Rank, each.shownRank) << each.table;
  }

  const std::string longName(70, 'x');
  root->UserData->AccountInfoDic[UserData::AccountInfoType::NickName] = longName;
  lists.StageRankInfo.LoadRank(List({stage(99, longName, 30.0, 0), stage(1, "A", 5.0, 1)}), 0, 30);
  EXPECT_EQ(Table(lists.StageRankInfo.StageRankDatas()), "1:" + longName.substr(0, 64) + ":30 2:A:5 ");
}

TEST_F(RankListsTest, LeavesOutBadEntriesAndKeepsOthersWithinBounds) {
  const std::string deck = R"("herowar_deck":["",{"SkillList":[]}])";
  for (const std::string& bad : std::vector<std::string>{
           "7", R"("text")", R"({"nickname":"A","score":1,"rank":0,)" + deck + "}",
           R"({"account_id":"x","nickname":"A","score":1,"rank":0,)" + deck + "}",
           R"({"account_id":1,"score":1,"rank":0,)" + deck + "}",
           R"({"account_id":1,"nickname":"A","score":"nan","rank":0,)" + deck + "}",
           R"({"account_id":1,"nickname":"A","score":1,"rank":1e30,)" + deck + "}",
           Entry("herowar_deck", 1, "A", 1, 0, ""), Entry("herowar_deck", 1, "A", 1, 0, R"("SkillList":[[]])")})
    EXPECT_FALSE(PVPPlayerData().Read(Json::Parse(bad).value())) << bad;

  PVPPlayerData player;
  ASSERT_TRUE(player.Read(List({Entry("herowar_deck", 1, "<b>" + std::string(300, 'x'), 1, 0, R"(
      "SkillList":[{"ID":1,"Level":2000000000},{"ID":-7},{"ID":9999},null,null,{"ID":2},{"ID":3}],
      "CoworkerList":[{"ID":500},{"ID":1},{"ID":1},{"ID":1}],"Dragon":{"ID":-3},"DragonIdx":77,"HeroClass":-1,
      "ProfileIcon":4000,"StatData":{"EntireHP":-5,"MaxAtkPower":1e300,"MoveSpeed":1e9})")})
                              .Items()[0]));
  EXPECT_LE(player.Nickname.size(), 64u);
  EXPECT_EQ(player.Nickname.find('<'), std::string::npos);
  ASSERT_THAT(player.HeroSkills, SizeIs(5));
  EXPECT_LT(player.HeroSkills[0].value().LV, 100'000);
  EXPECT_FALSE(player.HeroSkills[1] || player.HeroSkills[2] || player.Coworkers.at(0) || player.Dragon);
  EXPECT_THAT(player.Coworkers, SizeIs(3));
  EXPECT_EQ(std::tuple(player.DragonIdx, player.ProfileIcon, player.HeroClass),
            std::tuple(-1, 0, HeroClass::Adventurer));
  const StatData& stats = player.CharacterStatData;
  EXPECT_TRUE(stats.EntireHP > 0 && stats.MaxAtkPower <= 1e15 && stats.MoveSpeed <= 30);

  player.ReadProfile(Profile(*Json::Parse(R"({"player_data":{"Pimbrook":{"DragonSword":-9,"Promotion":900,
      "DragonSwordRuneList":[99999,10000,-4,1,1,1,1,1],"FusionRunes":[{"ID":5},{"ID":10000,"Level":-2}]}}})")));
  EXPECT_EQ(std::pair(player.DragonSword, player.Promotion), std::pair(-1, 0));
  EXPECT_THAT(player.DragonSwordRune, ElementsAre(-1, 10000, -1, 1, 1, 1));
  ASSERT_THAT(player.FusionRunes, SizeIs(1));
  EXPECT_EQ(player.FusionRunes[0].LV, 0);
}

TEST_F(RankListsTest, TheWeeklyWorldBossKeepsTheServersRows) {
  const auto list = [](std::string_view key) {
    return List({Entry(key, 1, "A", 1000.7, 0), Entry("other", 2, "Bare", 900, 1), Entry(key, 99, "Me", 1, 2)});
  };
  lists.WorldBossRankInfo.LoadRank(list("worldboss_deck"), 2000, 3);
  EXPECT_EQ(Table(lists.WorldBossRankInfo.WorldBossRankDatas()), "1:Me:2000 2:A:1000.7 ");
  EXPECT_EQ(lists.WorldBossRankInfo.WorldBossRankDatas()[0].Get(), lists.WorldBossRankInfo.MyRankData().Get());
  EXPECT_EQ(lists.WorldBossRankInfo.GetRankTotalScore(), 3000);
  EXPECT_THAT(lists.WorldBossRankInfo.MyRankData()->WorldBossDragons, SizeIs(4));

  lists.WorldBossRankInfo.LoadRank(List({}), 5, 70);
  EXPECT_EQ(lists.WorldBossRankInfo.MyRankData()->Rank, 70) << "the entry has counted it from 1";

  auto& weekly = lists.WorldBossWeeklyRankInfo;
  weekly.LoadRank(list("worldboss2_deck"), 950, 7);
  EXPECT_EQ(Table(weekly.WorldBossRankDatas()), "1:A:1000.7 2:Me:950 3:Bare:900 ");
  EXPECT_NE(weekly.WorldBossRankDatas()[1].Get(), weekly.MyRankData().Get());
  EXPECT_EQ(weekly.MyRankData()->Rank, 2);
}

TEST_F(RankListsTest, TheArenaListsThePlayerInTheLeagueAndCompletesRowsByAccount) {
  const auto arena = [](auto... values) { return Entry("herowar_deck", values...); };
  const Json three = List({arena(2, "B", 800.0, 1), arena(1, "A", 900.0, 0), arena(3, "C", 700.0, 2)});
  PVPRankInfo& info = lists.PVPRankInfo;
  SaveManager::SetListIdx(root->UserData->PVPSkillList, 2, 30, UserData::DataType::Property);
  AnswerProfiles(R"([{"account_id":2,"player_data":{}},{"account_id":3,"player_data":null},
                     {"account_id":1,"player_data":{"Pimbrook":{"PlayerLevel":61}}}])",
                 2);
  info.LoadRank(three, Json::MakeList({Json::MakeList(), three}), 57, 750, 1);
  EXPECT_EQ(Table(info.playerDatas), "1:A:900 2:B:800 3:C:700 ");
  EXPECT_THAT(info.TopRankersPerLeagueDatas.at(0), IsEmpty());
  EXPECT_EQ(Table(info.TopRankersPerLeagueDatas.at(1)), "1:A:900 2:B:800 3:Me:750 ");
  EXPECT_EQ(root->UserData->PVPSkillList[2], -1) << "a skill that is not owned";
  EXPECT_FALSE(info.PlayerDataSetDone);
  AwaitProfiles();
  EXPECT_TRUE(info.PlayerDataSetDone);
  EXPECT_EQ(Table(info.playerDatas), "1:A:900 3:C:700 ");
  EXPECT_EQ(info.playerDatas[0]->PlayerLevel, 61);
  EXPECT_EQ(info.TopRankersPerLeagueDatas.at(1).at(0)->PlayerLevel, 61);

  info.LoadRank(three, Json::MakeList({three}), 57, 700, 0);
  EXPECT_EQ(Table(info.TopRankersPerLeagueDatas.at(0)), "1:A:900 2:B:800 3:C:700 ");
  info.LoadRank(three, Json::MakeList({List({arena(99, "Me", 5.0, 57)})}), 57, 5, 0);
  EXPECT_EQ(info.myData->Rank, 58) << "the first of a league is not the first of all";
  AwaitProfiles();
}

TEST_F(RankListsTest, TheSpendEventIsCompleteOnceTheProfilesAreIn) {
  ConsumeRankInfo& info = lists.ConsumeRankInfo;
  int loads = 0;
  info.LoadRank(List({}), 0, 40, 0, [&] { ++loads; });
  EXPECT_EQ(loads, 1);
  EXPECT_THAT(info.ConsumeRankDatas(), IsEmpty());

  AnswerProfiles(R"([{"account_id":2,"player_data":{}},{"account_id":8,"player_data":{"Pimbrook":{}}},
                     {"account_id":1,"player_data":{"Pimbrook":{"HeroClass":12,"CurrDragonIdx":2}}}])");
  info.LoadRank(List({Entry("x", 1, "A", 100, 0), Entry("x", 2, "B", 90, 1), Entry("x", 3, "C", 80, 2)}), 12, 500, 0,
                [&] { ++loads; });
  EXPECT_EQ(loads, 1);
  AwaitProfiles();
  EXPECT_EQ(loads, 2);
  EXPECT_EQ(Table(info.ConsumeRankDatas()), "1:Me:500 2:A:100 ");
  EXPECT_EQ(std::pair(info.GetData(1)->HeroClass, info.GetData(1)->DragonIdx), std::pair(HeroClass::Adventurer, 2));
}

}  // namespace

}  // namespace kestrune
