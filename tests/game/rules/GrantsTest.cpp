#include "engine/base/Log.h"
#include "engine/base/TextFormat.h"
#include "engine/ui/Label.h"
#include "game/data/records/ItemTableData.h"
#include "game/hud/HUD.h"
#include "tests/game/rules/RulesTest.h"

namespace kestrune {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

class GrantsTest : public RulesTest {
 protected:
  std::vector<ItemData> Grant(int key, int count = 1) {
    std::vector<ItemData> lines;
    root->SetRewardItemDatas(key, count, lines);
    return lines;
  }
  void ReportToServer() {
    GoOnline();
    clock.timeInit = root->RemoteData->LogOn = true;
    clock.PingDelay = 1e9;
  }
  std::vector<std::string> TakeReports() {
    std::vector<std::string> reports = TakeCalls("/gamelog");
    for (std::string& report : reports) report = Json::Parse(report)->Items().at(0)["log"].Write();
    return reports;
  }
};

TEST_F(GrantsTest, EveryItemOfTheTableIsGivenToItsOwnBalance) {
  for (const ItemTableData& row : root->GameData->TableDataDic<ItemTableData>()) {
    if (row.ItemType == Item::ClassUpTicket) continue;
    const std::int64_t before = user.GetAsset(row.ItemType);
    const std::vector<ItemData> lines = Grant(int(row.ItemType), 5);
    ASSERT_THAT(lines, SizeIs(1)) << row.ID;
    EXPECT_EQ(user.GetAsset(row.ItemType), before + 5) << row.ID;
    EXPECT_EQ(lines[0].ID, int(row.ItemType));
    EXPECT_EQ(lines[0].Count, 5);
  }
}

TEST_F(GrantsTest, ARefusedSpendChangesNothing) {
  ReportToServer();
  std::vector<std::int64_t> heard;
  root->OnChangeDia.Add(root.Get(), [&](std::int64_t balance) { heard.push_back(balance); });
  user.Dia = 10;
  EXPECT_FALSE(root->AddDia(-11));
  EXPECT_FALSE(root->AddDia(std::numeric_limits<std::int64_t>::min()));
  Wait(1.1f);
  EXPECT_THAT(TakeReports(), IsEmpty());
  EXPECT_EQ(user.RubyFundExp, 0);
  EXPECT_TRUE(root->AddDia(-10));
  EXPECT_THAT(heard, ElementsAre(0));
}

TEST_F(GrantsTest, BalancesNeitherOverflowNorBecomeNoNumber) {
  user.SkillTicket = std::numeric_limits<int>::max() - 1;
  EXPECT_TRUE(root->AddSkillTicket(5));
  EXPECT_EQ(user.SkillTicket, std::numeric_limits<int>::max());
  user.Gold = 7;
  EXPECT_FALSE(root->AddGold(std::nan("")));
  EXPECT_FALSE(root->AddGold(INFINITY));
  EXPECT_EQ(user.Gold, 7);
}

TEST_F(GrantsTest, WhatIsNotGivenHasNoLine) {
  UseTables({{"ItemData", "ID;ItemType;AddFunction\n300001;Gold;RefreshDailyData\n300002;Dia;AddClassUpTicket"},
             {"DungeonStageData", "StageID;RewardKey;RewardCount;RewardMOD\n0;{300001};{1};{0}"}});
  const Log::Capture quiet([](Log::Level, std::string_view) {});
  const int day = user.WeeklyQuestDay;
  for (const int key :
       {0, 300000, 300001, 300002, 400000, 400001, 499999, 599999, 700000, 700099, 750000, 800000, 850000, 850001})
    EXPECT_THAT(Grant(key), IsEmpty()) << key;
  EXPECT_THAT(root->GetGuildBossReward(), IsEmpty());
  EXPECT_EQ(user.WeeklyQuestDay, day);
}

TEST_F(GrantsTest, CostumesSwordsAndDragonsAreOwnedEachInItsWay) {
  UseTables({{"CustomizeData", "ID;Type\n501199;Head\n501200;Head\n600005;Weapon"}});
  // A state from before these things came into the tables has no lists of them.
  user.HasEventSword.clear();
  user.HasEventDragon.clear();
  user.CustomizeItems.clear();
  for (const int key : {501199, 501200, 501200, 600005}) EXPECT_TRUE(Grant(key).at(0).IsCustom);
  EXPECT_THAT(user.CustomizeItems, ElementsAre(501199, 501200));
  EXPECT_THAT(user.LimitTimeCustom, ElementsAre(std::pair(501200, clock.NowTime + 604800)));
  EXPECT_TRUE(user.CustomNewDic[501199]);
  EXPECT_THAT(user.HasEventSword, ElementsAre(1));

  EXPECT_EQ(Grant(700008).at(0).RewardDragonIdx, 7);
  EXPECT_THAT(user.HasEventDragon, ElementsAre(0, 1));
  EXPECT_FALSE(user.ContNewDic.contains("DragonTrip"));
  // The third dragon opens the expeditions of a town that is open.
  user.Tutorial = Tutorial::Lumbery;
  Grant(700007);
  EXPECT_TRUE(user.ContNewDic["DragonTrip"]);
}

TEST_F(GrantsTest, FurtherCopiesOfACardAreItsExperience) {
  user.PlayerLevel = 45;
  EXPECT_TRUE(Grant(750001 + 5, 3).at(0).IsCoworker);
  EXPECT_EQ(user.CoworkerDic.at(5).Exp, 2);
  EXPECT_THAT(user.CoworkerDic.at(5).ContNew, ElementsAre(1, 1, 0));
  EXPECT_TRUE(Grant(800001, 4).at(0).IsSkill);
  EXPECT_EQ(user.HeroSkillDic.at(0).Exp, 4);
  EXPECT_EQ(user.HeroSkillDic.at(0).LV, 1);
}

TEST_F(GrantsTest, TheMainScreenShowsThePowerThatCardsAndCostumesBring) {
  user.PlayerLevel = 90;
  for (const int key : {750001 + 5, 800001 + 4, 501200}) {
    const int before = root->GetAllCombatPower();
    Grant(key);
    Wait(0.1f);
    EXPECT_GT(root->GetAllCombatPower(), before) << key;
    EXPECT_EQ(root->HUD->CombatPower->Text(), FormatText("{0:N0}", root->GetAllCombatPower())) << key;
  }
}

TEST_F(GrantsTest, SpendingFillsAFundOneLevelAtATime) {
  UseTables({{"FundReward/RubyFund",
              "ID;FreeReward;FreeRewardCnt;PremiumReward;PremiumRewardCnt;ExpVal\n"
              "0;{};{};{};{};0\n1;{};{};{};{};100\n2;{};{};{};{};100"}});
  root->AddDia(1000);
  const std::tuple<int, int, int> steps[] = {{99, 1, 99}, {251, 2, 250}, {1, 3, 151}, {500, 3, 151}};
  for (const auto& [spent, level, exp] : steps) {
    root->AddDia(-spent);
    EXPECT_EQ(std::pair(user.RubyFundLv, user.RubyFundExp), std::pair(level, exp)) << spent;
  }
  user.RubyFundLv = 1;
  user.RubyFundExp = 99;
  root->AddDia(-1);
  EXPECT_EQ(std::pair(user.RubyFundLv, user.RubyFundExp), std::pair(2, 0));
}

TEST_F(GrantsTest, AMembershipBringsStarsTicketsAndATerm) {
  user.MembershipStar = 10;
  user.DungeonTicket5 = user.CookTicket = 0;
  root->AddMembership2(1);
  EXPECT_EQ(user.MembershipStar, 11);
  EXPECT_EQ(root->GetMembershipLevel(), 4);
  EXPECT_EQ(user.DungeonTicket5, 1);
  // From 15 January, 00:00 UTC, to 15 February.
  EXPECT_EQ(user.Time_Membership2, "1739577600");
  root->AddMembership3(2);
  EXPECT_EQ(user.CookTicket, 1);
  EXPECT_EQ(user.DungeonTicket5, 1);
}

TEST_F(GrantsTest, ADungeonPaysByThePlayedLevelAndOpensTheNext) {
  UseTables({{"DungeonStageData", "StageID;RewardKey;RewardCount;RewardMOD\n1;{300002,300006};{10,1};{5,0}"},
             {"QuestData/SevenDayQuestData", "ID;QuestType;Destination;Day\n0;DungeonLevel2;99;1"}});
  user.WeeklyQuestDic.clear();
  user.WeeklyQuestDic[0].type = WeeklyQuestType::DungeonLevel2;
  user.WeeklyQuestDay = 1;
  user.DungeonLevel = {1, 3, 9, 1, 1};
  user.Dia = 0;
  root->DungeonIdx = 1;
  const std::tuple<int, int, int, int> clears[] = {{3, 4, 20, 1}, {2, 4, 35, 0}, {2, 4, 50, 0}};
  for (const auto& [played, open, rubies, tickets] : clears) {
    root->DungeonLevel = played;
    root->AddDungeonReward();
    EXPECT_EQ(std::tuple(user.DungeonLevel[1], user.Dia, user.DungeonTicket2), std::tuple(open, rubies, tickets));
  }
  // The third dungeon shares this quest, and what was reached there stays.
  EXPECT_EQ(user.WeeklyQuestDic[0].Progress, 8);
}

TEST_F(GrantsTest, ChangesOfOneSourceAreReportedTogether) {
  ReportToServer();
  user.Dia = 250;
  user.Gold = 1000;
  root->AddDia(-100, Contents::SHOP_BUY, "S");
  Wait(0.7f);
  root->AddGold(100, Contents::SHOP_BUY);
  root->AddRuneTicket(1, Contents::SHOP_BUY);
  root->AddDia(1, Contents::MAIL, {}, false);
  Wait(0.7f);
  EXPECT_THAT(TakeReports(), IsEmpty());
  root->AddDia(-1, Contents::PVP_SHOP_BUY, "ID(3)");
  EXPECT_THAT(TakeReports(), ElementsAre(R"({"43":[[2,150,250],[1,1100.0,1000.0]]})"));
  Wait(1.1f);
  EXPECT_THAT(TakeReports(), ElementsAre(R"x({"38":[2,150,151,"ID(3)"]})x"));
}

TEST_F(GrantsTest, PickedUpGoldIsReportedAsASumNowAndThen) {
  ReportToServer();
  user.Gold = 0;
  for (const int second : {0, 100, 299, 301, 600}) {
    clock.NowTime = RunningGame::StartTime + second;
    root->AddGold(10, Contents::GET_FIELD);
  }
  Wait(1.1f);
  EXPECT_THAT(TakeReports(),
              ElementsAre(R"({"Gold":{"After":40.0,"Before":30.0,"contents":1,"collected_value":40.0}})"));
}

}  // namespace
}  // namespace kestrune
