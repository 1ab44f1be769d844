#include <gmock/gmock.h>

#include "game/data/RecordInfo.h"
#include "game/data/Table.h"
#include "game/data/TableView.h"
#include "game/data/records/BoxLevelData.h"
#include "game/data/records/CustomizeData.h"
#include "game/data/records/EquipmentSlotExpData.h"
#include "game/data/records/HeroExpData.h"
#include "game/data/records/LocalizeData.h"
#include "game/data/records/LumberyData.h"
#include "game/data/records/MembershipData.h"
#include "game/data/records/PassData.h"
#include "game/data/records/RankRewardData.h"
#include "game/data/records/SwordTrainingData.h"
#include "game/data/records/TotalSpendRewardData.h"
#include "game/data/records/WeeklyQuestData.h"

namespace kestrune {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

template <class T>
struct Loaded {
  explicit Loaded(const std::string& text) : table(InfoOf<T>(), "header\n" + text), rows(table) {}
  const T* operator->() const { return &*rows.begin(); }

  Table table;
  TableView<T> rows;
};

TEST(Table, KeepsTheRowsAboveABadLine) {
  struct Case {
    const char* text;
    int rows;
    bool isSound;
  } const cases[] = {
      {"1;10\n2;20\n3;30", 3, true},
      {"1;10\r\n2;20\r\n3;30\r\n", 3, true},
      {"1;10\r2;20\r3;30", 3, true},
      {" 1 ;+10;more;cells\n-2;-20\n", 2, true},
      {"", 0, true},
      {"1;10\n2;20\n\n \r\n", 2, true},
      {"1;10\n\n3;30", 1, false},
      {"1;10\nx;20\n3;30", 1, false},
      {"1;10\n2;2.5\n3;30", 1, false},
      {"1;10\n2;\n3;30", 1, false},
      {"1;10\n2;99999999999\n3;30", 1, false},
      {"1;10\n2\n3;30", 1, false},
      {"1;10\n1;20\n3;30", 1, false},
  };
  for (const Case& c : cases) {
    const Loaded<HeroExpData> exp(c.text);
    EXPECT_EQ(exp.rows.size(), c.rows) << c.text;
    EXPECT_EQ(exp.table.Fault().empty(), c.isSound) << c.text << exp.table.Fault();
    if (c.rows > 0) EXPECT_EQ(exp.rows.Find(1)->Exp, 10);
  }
}

TEST(Table, FindsEveryRowAndWalksThemInFileOrder) {
  std::string text;
  for (int i = 0; i < 5000; ++i) text += std::to_string((i * 7919) % 5000 - 100) + ";" + std::to_string(i) + "\n";
  const Loaded<HeroExpData> exp(text);
  for (int place = 0; const HeroExpData& row : exp.rows) {
    ASSERT_EQ(row.Exp, place++);
    ASSERT_EQ(exp.rows.Find(row.Level), &row);
  }
  EXPECT_EQ(exp.rows.Find(-101), nullptr);
  EXPECT_EQ(exp.rows.Find(4900), nullptr);
}

TEST(Table, ReadsArrays) {
  const auto stats = [](const std::string& cell) {
    const Loaded<SwordTrainingData> training("1;" + cell + ";3000000000;5");
    return training.rows.empty() ? std::vector<float>{-1}
                                 : std::vector<float>(training->Stats.begin(), training->Stats.end());
  };
  EXPECT_THAT(stats("{1.5,2}"), ElementsAre(1.5f, 2));
  EXPECT_THAT(stats("1,2"), ElementsAre(1, 2));
  EXPECT_THAT(stats(" {1, 2} "), ElementsAre(1, 2));
  EXPECT_THAT(stats("{}"), IsEmpty());
  EXPECT_THAT(stats(""), IsEmpty());
  EXPECT_THAT(stats("{1,,2}"), IsEmpty());
  EXPECT_THAT(stats("{1,x}"), ElementsAre(-1)) << "a bad value makes the line bad";

  const Loaded<SwordTrainingData> training("1;{7};3000000000;5");
  EXPECT_EQ(training->LevelUpTime, 3000000000);
  EXPECT_EQ(training->Stats[1], 0) << "beyond the end";
}

TEST(Table, ReadsWordsExactly) {
  const auto customize = [](const std::string& type, const std::string& provide) {
    return Loaded<CustomizeData>("5;" + type + ";icon;sprite;" + provide + ";-1;0;0;1,234.5;1e2;0;False;FALSE;0");
  };
  const auto good = customize("Armor", " TRUE ");
  ASSERT_EQ(good.rows.size(), 1) << good.table.Fault();
  EXPECT_EQ(good->Type, CustomizeType::Armor);
  EXPECT_TRUE(good->InitialProvide);
  EXPECT_EQ(good->BonusATK, 1234.5f);
  EXPECT_EQ(good->BonusHP, 100);
  EXPECT_EQ(customize("4", "true")->Type, CustomizeType::Armor);
  EXPECT_TRUE(customize("armor", "true").rows.empty());
  EXPECT_TRUE(customize("Armor", "1").rows.empty());
  EXPECT_EQ(Loaded<WeeklyQuestData>("0;DungeonLevel3;0;0;0;0;1")->QuestType, WeeklyQuestType::DungeonLevel2);
}

TEST(Table, LetsTextsHaveLineBreaksAndGaps) {
  const std::string cells = ";;;;;;;;;;;;;;;";
  const Loaded<LocalizeData> texts("1;a\\nb;C:\\dir\\n" + cells + "\n\n;note\n2;c;\\" + cells + "\n");
  ASSERT_EQ(texts.rows.size(), 2) << texts.table.Fault();
  EXPECT_EQ(texts->KR, "a\nb");
  EXPECT_EQ(texts->EN, "C:\\dir\n");
  EXPECT_EQ(texts->HI, "");
  EXPECT_EQ(texts.rows.Find(2)->EN, "\\");
  EXPECT_EQ(Loaded<LumberyData>("1;{1}\n\n  \n2;{2}").rows.size(), 2);
}

TEST(Table, FillsRecordsThatShareColumns) {
  const Loaded<BoxLevelData> box("3;1;2;3;4;5;6;7;8;9;1e9;10");
  EXPECT_EQ(box.rows.Find(3)->Weights()[7], 8);
  EXPECT_EQ(box->Transcenedent, 9);
  EXPECT_EQ(box->LevelUpMinute, 10);

  const Loaded<EquipmentSlotExpData> slot("1;1;2;3;4;5;6;7;8;9;5000;100");
  EXPECT_THAT(slot->LvUpDia, ElementsAre(1, 2, 3, 4, 5, 6, 7, 8, 9));
  EXPECT_EQ(slot->CorrectionProb, 100);

  const Loaded<MembershipData4> membership("{300002};{500};100;2\n{300002};{900};100;2");
  ASSERT_EQ(membership.rows.size(), 1) << "all rows have the key 0";
  EXPECT_EQ(membership.rows.Find(0)->BuyRewardCnt[0], 500);
  EXPECT_EQ(membership->StartCount, 2);

  EXPECT_EQ(Loaded<TotalSpendRewardData>("1;2;{3};{4};5")->EventType, 0);
  EXPECT_EQ(Loaded<TotalSpendRewardData>("1;2;{3};{4};5;6")->EventType, 6);
}

TEST(Table, NeverLeavesAnItemWithoutACount) {
  const Loaded<PVPDailyRewardData> rank("0;{1,2};{3,4,5};7;4 - 10\n1;{1,2};{3};7;11 - 50");
  ASSERT_EQ(rank.rows.size(), 1) << "a rank reward without its count is a bad line";
  EXPECT_THAT(rank->ItemCnt, ElementsAre(3, 4));
  EXPECT_EQ(rank->RankArea, "4 - 10");

  const Loaded<StagePassData> pass("0;{1};{10,20};{5,6};{7}");
  EXPECT_THAT(pass->FreeRewardCnt, ElementsAre(10, 20));
  EXPECT_THAT(pass->PremiumReward, ElementsAre(5));
  EXPECT_THAT(pass->PremiumRewardCntVal, ElementsAre(7));
}

}  // namespace
}  // namespace kestrune
