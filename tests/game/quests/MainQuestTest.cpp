#include "engine/ui/Image.h"
#include "game/data/GameData.h"
#include "game/data/records/TrainingData.h"
#include "game/gacha/SummonPopup.h"
#include "game/net/RemoteData.h"
#include "game/quests/Quest.h"
#include "game/rules/TimeManager.h"
#include "game/state/UserData.h"
#include "game/ui/RewardWindow.h"
#include "tests/game/ui/ItemWindowsTest.h"

namespace kestrune {

namespace {

using enum QuestType;

class MainQuestTest : public ItemWindowsTest {
 protected:
  MainQuestTest() {
    for (Object* above = quest.object; above; above = above->Parent()) above->Show();
    quest.ShowSavedQuest();
  }
  int FirstRow(QuestType kind) const { return std::ranges::find(table, kind, &QuestData::QuestType)->ID; }
  void Begin(int id) {
    quest.InitQuest(id);
    Wait(1.5f);
  }

  Quest& quest = *hud->Quest;
  UserData& user = *root->UserData;
  const TableView<QuestData> table = root->GameData->TableDataDic<QuestData>();
};

TEST_F(MainQuestTest, CountsOnlyItsKindAndOnlyUntilItIsComplete) {
  const int goal = table.Find(0)->Destination;
  quest.AddProgress(OpenBox, 5);
  quest.AddProgress(KillEnemy, goal - 1);
  EXPECT_FALSE(quest.QuestNotice->IsShown());
  quest.AddProgress(KillEnemy, 3);
  quest.AddProgress(KillEnemy, 3);
  EXPECT_EQ(user.QuestProgress, goal + 2);
  EXPECT_EQ(quest.Progress->Text(), fmt::format("{0}/{0}", goal));
  EXPECT_TRUE(quest.QuestNotice->IsShown());
}

TEST_F(MainQuestTest, AClaimMovesOnWithItsGrantAndTheNextQuestAppearsAfterTheRewards) {
  const int coins = user.TrainingCoin;
  quest.AddProgress(KillEnemy, 1000);
  quest.Button->Press();
  quest.AddProgress(KillEnemy, 1000);
  quest.Button->Press();
  EXPECT_EQ(user.TrainingCoin - coins, table.Find(0)->RewardCount);
  // Quest 1 is left out, because training is not open yet.
  EXPECT_EQ(user.QuestID, 2);
  Wait(3);
  EXPECT_FALSE(quest.Button->Interactable);
  hud->RewardWindow->CloseBtn->Press();
  Wait(3);
  EXPECT_TRUE(quest.Button->Interactable);
}

TEST_F(MainQuestTest, TheLineStartsOverAfterItsLastRowOrARowThatIsGone) {
  Begin(table.size() - 1);
  quest.SetNextQuest();
  EXPECT_EQ(user.QuestID, 0);
  quest.InitQuest(2);
  user.QuestID = 5000;
  quest.ShowSavedQuest();
  EXPECT_EQ(user.QuestID, 0);
}

TEST_F(MainQuestTest, RowsQualifyByStageLevelDragonsAndTheDungeonLock) {
  user.CurrentStage = 1;
  user.CurrentSection = 2;
  user.PlayerLevel = 7;
  root->RemoteData->DungeonLock = root->RemoteData->ApplyContentLockInLive = true;
  const struct {
    QuestType kind;
    int stage, level, both;
    bool qualifies;
  } cases[] = {{KillEnemy, 0, 99, 0, true},     {DragonTrip, 0, 0, 0, false},     {OpenBox, 12, 99, 0, true},
               {OpenBox, 13, 0, 0, false},      {OpenBox, 12, 8, 1, false},       {OpenBox, -1, 7, 0, true},
               {OpenBox, -1, 0, 0, false},      {DungeonClear5, 12, 0, 0, false}, {DungeonLevel1, 12, 0, 0, false},
               {DungeonClear1, 12, 7, 1, true}, {DungeonClear1, -1, 7, 0, true}};
  for (const auto& [kind, stage, level, both, qualifies] : cases) {
    QuestData row;
    row.QuestType = kind;
    row.ActivateStage = stage;
    row.ActivateLevel = level;
    row.IsStageAndLevel = both;
    EXPECT_EQ(Quest::CanSetQuest(row), qualifies) << int(kind) << " " << stage << " " << level;
  }
  const QuestData& trip = *table.Find(FirstRow(DragonTrip));
  user.DragonLevel = 100;
  EXPECT_FALSE(Quest::CanSetQuest(trip));
  user.Tutorial = Tutorial::Lumbery;
  EXPECT_TRUE(Quest::CanSetQuest(trip));
}

TEST_F(MainQuestTest, ADungeonLevelCountsOnceItIsReachedEvenIfThatWasEarlier) {
  quest.InitQuest(FirstRow(DungeonLevel5));
  quest.AddProgress(DungeonLevel5, 1);
  EXPECT_EQ(user.QuestProgress, 0);
  user.DungeonLevel[4] = 2;
  quest.InitQuest(FirstRow(DungeonLevel5));
  EXPECT_EQ(user.QuestProgress, 1);
  EXPECT_THAT(quest.Title->Text(), testing::HasSubstr("level 2"));
}

TEST_F(MainQuestTest, WhatMustWaitForHoursOrTheNextDayCountsAsDone) {
  const std::string later = std::to_string(root->TimeManager->NowTime + 60);
  user.Tutorial = Tutorial::Lumbery;
  user.DragonLevel = 100;
  user.LumberyTicket = 0;
  for (FarmData& field : user.FarmDatas) field = {.HarvestTimes = later, .Seed = 0};
  for (TripDragon& dragon : user.TripDragonList) dragon.RestTime = later;
  const struct {
    QuestType kind;
    const char* progress;
    std::function<void()> before = [] {};
  } cases[] = {
      {Farming, "1/1"},
      {Farming, "0/1", [this] { user.DroppedItemList[Item::Gold] = 1; }},
      {PlayLumbery, "1/1"},
      {PlayLumbery, "0/1", [this] { user.LumberyTicket = 1; }},
      {Fishing, "2/3", [this] { user.FishingTicket = 1; }},
      {Cook, "1/1", [this] { std::ranges::fill(user.Ingredients, 0); }},
      {Cook, "0/1", [this] { std::ranges::fill(user.Ingredients, 99); }},
      {PlantSeed, "1/1"},
      {PlantSeed, "0/1", [this] { user.FarmDatas[1].HarvestTimes = "0"; }},
      {PlantSeed, "1/1", [this] { user.SeedBasic = user.SeedMid = user.SeedHigh = 0; }},
      {DragonTrip, "1/1"},
      {DragonTrip, "0/1", [this] { user.TripDragonList[2].RestTime = "0"; }},
      {UpgradeStat, "0/5", [this] { user.TrainingCoin = 0; }},
      {UpgradeStat, "5/5",
       [&] {
         user.TrainingStat.assign(3, root->GameData->TableDataDic<TrainingData>().Find(user.TrainingLevel)->MaxLevel);
         user.HeroTrainingTime = later;
       }},
      {UpgradeStat, "0/5", [this] { user.HeroTrainingTime = "0"; }},
  };
  for (const auto& [kind, progress, before] : cases) {
    before();
    quest.InitQuest(FirstRow(kind));
    EXPECT_EQ(quest.Progress->Text(), progress) << int(kind);
  }
}

TEST_F(MainQuestTest, ARestartCountsNothingTwice) {
  user.FishingTicket = 3;
  quest.InitQuest(FirstRow(Fishing));
  --user.FishingTicket;
  quest.AddProgress(Fishing, 1);
  quest.ShowSavedQuest();
  EXPECT_EQ(quest.Progress->Text(), "1/3");
  user.FishingTicket = 0;
  quest.ShowSavedQuest();
  EXPECT_EQ(quest.Progress->Text(), "3/3") << "with a ticket that was lost";
}

TEST_F(MainQuestTest, TrainingThatHasComeToItsEndIsNoGoalAnyMore) {
  const auto levels = root->GameData->TableDataDic<TrainingData>();
  const QuestData& training = *table.Find(FirstRow(UpgradeStat));
  user.CurrentStage = 9;
  user.TrainingLevel = levels.size();
  user.TrainingStat.assign(3, levels.Find(levels.size())->MaxLevel);
  --user.TrainingStat[1];
  Begin(training.ID);
  quest.AddProgress(UpgradeStat, 1);
  EXPECT_FALSE(quest.QuestNotice->IsShown());
  EXPECT_TRUE(Quest::CanSetQuest(training));
  ++user.TrainingStat[1];
  quest.ShowSavedQuest();
  EXPECT_TRUE(quest.QuestNotice->IsShown());
  EXPECT_FALSE(Quest::CanSetQuest(training));

  Begin(training.ID);
  quest.AddProgress(UpgradeStat, 1);
  EXPECT_TRUE(quest.QuestNotice->IsShown());
}

TEST_F(MainQuestTest, ATapOnAnOpenQuestPressesTheButtonThatLeadsToIt) {
  for (const auto& [kind, button] : {std::pair{OpenBox, hud->EquipmentBoxButton},
                                     {DungeonClear2, hud->DungeonButton},
                                     {UseRelicTicket, hud->SummonButton},
                                     {PlantSeed, hud->TownButton}}) {
    button->OnClick.Clear();
    button->OnClick.AddForever([this] { trace += "pressed"; });
    Begin(FirstRow(kind));
    quest.Button->Press();
    EXPECT_EQ(Taken(), "pressed") << int(kind);
  }
}

}  // namespace

}  // namespace kestrune
