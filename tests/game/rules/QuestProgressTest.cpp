#include "engine/ui/Button.h"
#include "game/battle/stage/MapData.h"
#include "game/hud/HUD.h"
#include "tests/game/rules/RulesTest.h"

namespace kestrune {
namespace {

using testing::SizeIs;

// Saturday, 18 January 2025, nine in the morning in Korea.
constexpr std::int64_t EventEnd = 1737158400;

class QuestProgressTest : public RulesTest {
 protected:
  QuestProgressTest() {
    UseTables({{"QuestData/DailyQuestData", "ID;QuestType;Destination\n0;KillEnemy;10\n1;OpenBox;10"},
               {"QuestData/SevenDayQuestData",
                "ID;QuestType;Destination;Day\n0;KillEnemy;10;1\n1;KillEnemy;10;3\n2;AllClear;5;3"},
               {"RouletteQuestData", "ID;QuestType;Destination\n0;KillEnemy;10"},
               {"QuestData/NewMapQuestData", "ID;Type;Destination\n0;Stage;25"},
               {"QuestData/ConsumptionEventQuestData", "ID;Dest;Type;Step\n0;50;1;1\n1;50;1;2"},
               {"StageData", "StageID;SectionLevel;MapIdx\n0;{1};0\n1;{1};0\n2;{1};1\n3;{1};2"}});
    GoOnline();
    Fill(user.DailyQuestDic, {DailyQuestType::KillEnemy, DailyQuestType::OpenBox});
    Fill(user.WeeklyQuestDic, {WeeklyQuestType::KillEnemy, WeeklyQuestType::KillEnemy, WeeklyQuestType::AllClear});
    Fill(user.RouletteQuestDic, {RouletteQuestType::KillEnemy});
    user.NewMapQuest.assign(1, {});
    user.EventQuest.assign(2, {});
    user.EventQuest[1].ID = 1;
  }

  template <class Quest, class Type>
  static void Fill(std::map<int, Quest>& quests, std::initializer_list<Type> types) {
    quests.clear();
    for (const Type type : types) {
      const int id = int(quests.size());
      quests[id].ID = id;
      quests[id].type = type;
    }
  }
};

TEST_F(QuestProgressTest, CountsForQuestsOfThatKindUpToTheirGoal) {
  root->AddDailyQuestProgress(DailyQuestType::KillEnemy, 9);
  root->AddDailyQuestProgress(DailyQuestType::KillEnemy, std::numeric_limits<int>::max());
  EXPECT_EQ(user.DailyQuestDic[0].Progress, 10);
  EXPECT_EQ(user.DailyQuestDic[1].Progress, 0);
}

TEST_F(QuestProgressTest, DaysThatAreNotOpenYetDoNotCount) {
  const auto progress = [&] {
    return std::tuple(user.WeeklyQuestDic[0].Progress, user.WeeklyQuestDic[1].Progress,
                      user.WeeklyQuestDic[2].Progress);
  };
  user.WeeklyQuestDay = 2;
  root->AddWeeklyQuestProgress(WeeklyQuestType::KillEnemy, 4);
  root->AddWeeklyAllClearedProgress(2, 1);
  root->AddWeeklyAllClearedProgress(3, 2);
  EXPECT_EQ(progress(), std::tuple(4, 0, 2));
  user.WeeklyQuestDay = 3;
  root->SetWeeklyQuestProgress(WeeklyQuestType::KillEnemy, 3);
  EXPECT_EQ(progress(), std::tuple(3, 3, 2));
}

TEST_F(QuestProgressTest, TheRouletteCountsToItsLastSecond) {
  root->RemoteData->RouletteEventStartTime = "202501100900";
  root->RemoteData->RouletteEventEndTime = "202501180900";
  for (const int offset : {-1, 0}) {
    clock.NowTime = EventEnd + offset;
    root->AddRouletteQuestProgress(RouletteQuestType::KillEnemy, 1);
  }
  EXPECT_EQ(user.RouletteQuestDic[0].Progress, 1);
}

TEST_F(QuestProgressTest, SpentTicketsCountForTheirEventWhileItIsOpen) {
  root->RemoteData->CurrentConsumeEvent = {1, "202501100900", "202501180900"};
  root->HUD->ConsumeEventButton->object->Show();
  user.CoworkerTicket = user.SkillTicket = 1000;
  root->AddCoworkerTicket(5);
  root->AddSkillTicket(-1);
  root->AddCoworkerTicket(-60);
  // Nothing counts while the ranks of the week are being settled, nor in the event's last ten minutes.
  for (const std::int64_t closed : {EventEnd - 2 * 86400, EventEnd - 600}) {
    clock.NowTime = closed;
    root->AddCoworkerTicket(-1);
  }
  EXPECT_EQ(user.EventProgress, 60);
  EXPECT_EQ(user.EventQuest[0].ProgressValue, 50);
  EXPECT_EQ(user.EventQuest[1].ProgressValue, 0);
  EXPECT_THAT(server.Calls, SizeIs(1));

  EXPECT_FALSE(root->CanClearEventQuestStep(1));
  user.EventQuest[0].Reward = user.EventQuest[1].Reward = 1;
  EXPECT_TRUE(root->CanClearEventQuestStep(1));
  EXPECT_FALSE(root->CanClearEventQuestStep(2));
}

TEST_F(QuestProgressTest, TheWayThroughTheStagesEndsWithTheTableAndTheChannel) {
  root->SetCurrentStage(500);
  EXPECT_EQ(user.CurrentStage, 3);
  // The player has come further with newer tables. Here he plays the last stage, and keeps what he has reached.
  user.CurrentStage = 9;
  EXPECT_EQ(MapData::PlayedStage(), 3);
  root->SetCurrentStage(10);
  EXPECT_EQ(user.CurrentStage, 9);
  root->UpdateMaxStage(30);
  root->UpdateMaxStage(12);
  EXPECT_EQ(user.MaxStage, 30);
  EXPECT_EQ(user.NewMapQuest[0].ProgressValue, 25);

  EXPECT_EQ(root->GetMaxMapIdx(), 2);
  root->RemoteData->ChannelDatas = {{.ID = 1, .FinalStage = 30}};
  EXPECT_EQ(root->GetMaxMapIdx(), 1);
}

}  // namespace
}  // namespace kestrune
