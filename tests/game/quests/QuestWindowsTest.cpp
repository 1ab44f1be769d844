#include "engine/scene/Template.h"
#include "game/data/GameData.h"
#include "game/data/records/DailyQuestData.h"
#include "game/data/records/NewMapQuestData.h"
#include "game/data/records/TutorialQuestData.h"
#include "game/data/records/WeeklyQuestData.h"
#include "game/quests/DailyQuestPopup.h"
#include "game/quests/NewMapQuestPopup.h"
#include "game/quests/TutorialQuestPopup.h"
#include "game/quests/WeeklyQuestPopup.h"
#include "game/quests/lists/CostumeReward.h"
#include "game/quests/lists/QuestList.h"
#include "game/quests/lists/QuestRow.h"
#include "game/quests/lists/TutorialQuestItem.h"
#include "game/quests/lists/WeeklyQuestDayBtn.h"
#include "game/state/SaveManager.h"
#include "game/ui/RewardWindow.h"
#include "game/ui/information/InformationPopup.h"
#include "tests/game/ui/ItemWindowsTest.h"

namespace kestrune {

namespace {

using testing::ElementsAre;

class QuestWindowsTest : public ItemWindowsTest {
 protected:
  template <class Window>
  Window& Open(Ref<Window>& window) {
    if (!window)
      window =
          Template::Find("Popup/" + std::string(Window::StaticClass().name))->template Make<Window>(content.object);
    content.object->Show();
    window->object->Show();
    window->Initialize(&content);
    return *window;
  }
  // The ids of the last rows. New quests get higher ids, and so come above them.
  static std::vector<int> LastIds(const QuestList& list, int count) {
    std::vector<int> ids;
    for (const Ref<QuestRow>& row : list.Rows)
      if (row->object->IsShown()) ids.push_back(row->ID());
    return {ids.end() - count, ids.end()};
  }
  static QuestRow& RowOf(int id, const QuestList& list) { return **std::ranges::find(list.Rows, id, &QuestRow::ID); }

  UserData& user = *root->UserData;
};

TEST_F(QuestWindowsTest, ADailyClaimTakesAllQuestsButOnlyTheStepsThatWereReachedBefore) {
  DailyQuestPopup& daily = Open(content.DailyQuestPopup);
  const QuestList& list = *daily.DailyQuestItems;
  EXPECT_EQ(list.Rows.size(), root->GameData->TableDataDic<DailyQuestData>().size());
  RowOf(0, list).rewardButton->Press();
  EXPECT_FALSE(hud->RewardWindow->object->IsShown());

  root->AddDailyQuestProgress(DailyQuestType::KillEnemy, 1000);
  root->AddDailyQuestProgress(DailyQuestType::WorldBossPlay, 1);
  Step();
  EXPECT_EQ(RowOf(0, list).ProgressText->Text(), "200/200");
  Open(content.DailyQuestPopup);
  EXPECT_EQ(list.Rows[0]->ID(), 10);
  EXPECT_EQ(list.Rows[1]->ID(), 0);

  const std::int64_t rubies = user.Dia;
  list.Rows[1]->rewardButton->Press();
  EXPECT_EQ(user.Dia - rubies, 50 + 50);
  EXPECT_EQ(hud->RewardWindow->Items.size(), 1u);
  EXPECT_EQ(daily.PointText->Text(), "20");
  EXPECT_TRUE(daily.DailyQuestPointRewardDot[0]->IsShown() && daily.DailyQuestPointRewardInfo[1]->IsShown());
  EXPECT_EQ(list.Rows.back()->ID(), 0);
  daily.DailyQuestPointRewardBtn[0]->Press();
  daily.GetAllItems();
  EXPECT_EQ(user.Dia - rubies, 150);

  root->RefreshDailyData();
  EXPECT_EQ(daily.PointText->Text(), "0");
  EXPECT_FALSE(daily.DailyQuestPointRewardDone[0]->IsShown());
  for (auto& [id, quest] : user.DailyQuestDic) quest.GetReward = true;
  EXPECT_EQ(DailyQuestPopup::GetDailyQuestPoint(), 100);
}

TEST_F(QuestWindowsTest, DailyQuestsThatCannotBeDoneYetComeLastAndTellWhenTheyOpen) {
  user.Tutorial = Tutorial::DragonPieDungeon;
  user.PlayerLevel = 30;
  EXPECT_THAT(LastIds(*Open(content.DailyQuestPopup).DailyQuestItems, 5), ElementsAre(12, 11, 10, 7, 6));
  const auto row = [this](int id) { return &RowOf(id, *Open(content.DailyQuestPopup).DailyQuestItems); };
  EXPECT_FALSE(row(9)->Locked->IsShown());
  EXPECT_TRUE(row(12)->Locked->IsShown());
  EXPECT_EQ(row(12)->ProgressText->Text(), "Opens at stage 65");
  EXPECT_EQ(row(10)->ProgressText->Text(), "Opens at level 45");

  user.Tutorial = Tutorial::EquipmentSlot;
  user.PlayerLevel = 59;
  EXPECT_FALSE(row(11)->Locked->IsShown());
  EXPECT_EQ(row(12)->ProgressText->Text(), "Opens at level 60");
  user.PlayerLevel = 60;
  EXPECT_FALSE(row(12)->Locked->IsShown());
}

TEST_F(QuestWindowsTest, ADayIsClaimedWithItsLastQuestAndTheCostumeAfterAllSeven) {
  user.WeeklyQuestDay = 2;
  for (auto& [id, quest] : user.WeeklyQuestDic)
    if (quest.type != WeeklyQuestType::AllClear) quest.Progress = 100000;
  WeeklyQuestPopup& weekly = Open(content.WeeklyQuestPopup);
  weekly.QuestDayButtons[2]->Button->Press();
  EXPECT_THAT(LastIds(*weekly.QuestItems, 5), ElementsAre(8, 7, 6, 5, 9));
  weekly.QuestItems->Rows[0]->rewardButton->Press();
  const auto quests = root->GameData->TableDataDic<WeeklyQuestData>();
  EXPECT_EQ(weekly.DragonSwordGaugeText->Text(),
            fmt::format("{}/{}", std::ranges::count(quests, 2, &WeeklyQuestData::Day), quests.size()));
  EXPECT_TRUE(weekly.QuestDayButtons[0]->Dot->IsShown());
  EXPECT_FALSE(weekly.QuestDayButtons[1]->Dot->IsShown() || weekly.QuestDayButtons[2]->Dot->IsShown());

  SaveManager::SetValue(user.WeeklyQuestDay, 7, UserData::DataType::WeeklyQuest);
  for (int day = 1; day <= 7; ++day) {
    weekly.CustomRewardBtn->Press();
    EXPECT_FALSE(OwnsCostume(weekly.CustomRewardID));
    weekly.GetAllItem(day);
  }
  EXPECT_TRUE(weekly.CustomBtnDot->IsShown());
  weekly.CustomRewardBtn->Press();
  EXPECT_TRUE(OwnsCostume(weekly.CustomRewardID) && weekly.HasGetCustomReward->IsShown());
}

TEST_F(QuestWindowsTest, AChapterGivesItsCostumeAfterItsQuestAndMovesTheCurrentOneByOne) {
  // The player has just entered the fourth chapter, and never claimed anything.
  root->SetNewMapQuestProgress(NewMapQuestType::Stage, 120);
  NewMapQuestPopup& chapters = Open(content.NewMapQuestPopup);
  EXPECT_EQ(chapters.Chapter->Text(), "Chapter 3");
  EXPECT_TRUE(chapters.PrevDot->IsShown() && !chapters.NextDot->IsShown());
  const int costume = root->GameData->GetTableDataByID<NewMapQuestData>(0)->CustomRewardID;
  chapters.PrevBtn->Press();
  chapters.PrevBtn->Press();
  EXPECT_FALSE(chapters.PrevBtn->object->IsShown() || chapters.PrevDot->IsShown());
  EXPECT_TRUE(chapters.NextDot->IsShown());
  chapters.CustomBtn->Press();
  EXPECT_FALSE(OwnsCostume(costume));

  const std::int64_t rubies = user.Dia;
  for (int tap = 0; tap < 2; ++tap) {
    chapters.QuestItems->Rows[0]->rewardButton->Press();
    chapters.RubyButton->Press();
  }
  EXPECT_EQ(user.Dia - rubies, 500 + 100);
  EXPECT_EQ(user.NewMapIdx, 2);
  chapters.CustomBtn->Press();
  EXPECT_TRUE(OwnsCostume(costume));
  EXPECT_EQ(chapters.Chapter->Text(), "Chapter 4");

  for (const NewMapQuestData& row : root->GameData->TableDataDic<NewMapQuestData>())
    root->AddCustomizeItems(row.CustomRewardID);
  EXPECT_EQ(Open(content.NewMapQuestPopup).Chapter->Text(), "Chapter 5");
}

TEST_F(QuestWindowsTest, MilestonesAreReachedByStepOrByLevelAndClaimedTogether) {
  user.Tutorial = Tutorial::Stat;
  user.PlayerLevel = 30;
  TutorialQuestPopup& road = Open(content.TutorialQuestPopup);
  EXPECT_EQ(road.Items[1]->Condition->Text(), "Opens at level 30");
  road.Items[2]->rewardButton->Press();
  EXPECT_TRUE(hud->InformationPopup->object->IsShown());
  const int coins = user.TrainingCoin, tickets = user.PVPTicket;
  road.Items[0]->rewardButton->Press();
  road.GetAllItem();
  EXPECT_EQ(user.TrainingCoin - coins, 50);
  EXPECT_EQ(user.PVPTicket - tickets, 3);
  EXPECT_TRUE(road.Items[0]->Locked->IsShown() && road.Items.back()->HasGetReward->IsShown());
}

TEST_F(QuestWindowsTest, EveryTutorialStepCanStartAndNoMainQuestAsksForWhatIsStillLocked) {
  std::map<Tutorial, int> opensAt;
  for (const TutorialQuestData& row : root->GameData->TableDataDic<TutorialQuestData>()) {
    opensAt[row.Tutorial] = row.Stage;
    // The section of the stage's boss has no exit that could start a step.
    if (row.IsStageTutorial()) EXPECT_NE(row.Stage % 10, 0) << row.ID;
  }
  using Kind = QuestType;
  using enum Tutorial;
  const std::map<Kind, Tutorial> needs = {{Kind::UpgradeStat, Stat},
                                          {Kind::UseTotem, Transform},
                                          {Kind::OpenBox, EquipmentBox},
                                          {Kind::UseSkillTicket, Pet},
                                          {Kind::UseCoworkerTicket, Pet},
                                          {Kind::DungeonClear1, DragonFruitDungeon},
                                          {Kind::DungeonClear2, DragonPieDungeon},
                                          {Kind::DungeonClear3, DragonSkinDungeon},
                                          {Kind::DungeonClear4, DragonEyeDungeon},
                                          {Kind::DungeonClear5, GoblinDungeon},
                                          {Kind::GachaRune, DragonSwordRune},
                                          {Kind::PlayLumbery, Lumbery},
                                          {Kind::PlantSeed, Farm},
                                          {Kind::Fishing, Lumbery}};
  for (const QuestData& row : root->GameData->TableDataDic<QuestData>())
    if (needs.contains(row.QuestType)) EXPECT_GE(row.ActivateStage, opensAt.at(needs.at(row.QuestType))) << row.ID;
}

}  // namespace

}  // namespace kestrune
