#include "game/rules/Dungeon.h"

#include <algorithm>
#include <array>

#include "engine/base/Numbers.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/DungeonLevelData.h"
#include "game/data/records/DungeonStageData.h"
#include "game/data/records/ItemTableData.h"
#include "game/data/records/NewMapQuestData.h"
#include "game/data/records/QuestData.h"
#include "game/rules/OnScreen.h"
#include "game/rules/SavedList.h"

namespace kestrune {

namespace {

struct Traits {
  Tutorial unlock;
  int UserData::* tickets;
  bool (Root::*addTickets)(int, Contents, std::string_view, bool);
  Event<int> Root::* onChangeTickets;
  WeeklyQuestType weeklyLevel;
};

constexpr std::array<Traits, Dungeon::Count> All = {{
    {Tutorial::DragonFruitDungeon, &UserData::DungeonTicket1, &Root::AddDungeonTicket1, &Root::OnChangeDungeonTicket1,
     WeeklyQuestType::DungeonLevel1},
    {Tutorial::DragonPieDungeon, &UserData::DungeonTicket2, &Root::AddDungeonTicket2, &Root::OnChangeDungeonTicket2,
     WeeklyQuestType::DungeonLevel2},
    {Tutorial::DragonSkinDungeon, &UserData::DungeonTicket3, &Root::AddDungeonTicket3, &Root::OnChangeDungeonTicket3,
     WeeklyQuestType::DungeonLevel3},
    {Tutorial::DragonEyeDungeon, &UserData::DungeonTicket4, &Root::AddDungeonTicket4, &Root::OnChangeDungeonTicket4,
     WeeklyQuestType::DungeonLevel4},
    {Tutorial::GoblinDungeon, &UserData::DungeonTicket5, &Root::AddDungeonTicket5, &Root::OnChangeDungeonTicket5,
     WeeklyQuestType::DungeonLevel5},
}};

// Two dungeons share a kind of quest: the better one counts, so that clearing the other takes nothing back.
int BestLevel(WeeklyQuestType kind) {
  int best = 0;
  for (int index = 0; index < Dungeon::Count; ++index)
    if (All[index].weeklyLevel == kind) best = std::max(best, Dungeon(index).OpenLevel());
  return best;
}

// The kind of quest for this dungeon: the five kinds from `first` on belong to the five dungeons.
template <class Type>
Type KindFor(int index, Type first) {
  return Type(int(first) + index);
}

}  // namespace

Tutorial Dungeon::UnlockStep() const {
  return All.at(index).unlock;
}

bool Dungeon::IsUnlocked() const {
  return Root::Instance()->UserData->Tutorial >= UnlockStep();
}

bool Dungeon::IsIntroduced() const {
  return Root::Instance()->UserData->Tutorial > UnlockStep();
}

int Dungeon::Tickets() const {
  return (*Root::Instance()->UserData).*All.at(index).tickets;
}

bool Dungeon::AddTickets(int add) const {
  return (Root::Instance()->*All.at(index).addTickets)(add, index == Treasury ? Contents::NONE : Contents::DUNGEON, {},
                                                       true);
}

Event<int>& Dungeon::OnChangeTickets() const {
  return Root::Instance()->*All.at(index).onChangeTickets;
}

int Dungeon::LastLevel() {
  return std::max(Root::Instance()->GameData->TableDataDic<DungeonLevelData>().size(), 1);
}

int Dungeon::OpenLevel() const {
  return std::clamp(ReadAt(Root::Instance()->UserData->DungeonLevel, index), 1, LastLevel());
}

void Dungeon::RecordWin(int level) const {
  if (level < OpenLevel()) return;
  Root& root = *Root::Instance();
  WriteAt(root.UserData->DungeonLevel, index, std::min(OpenLevel() + 1, LastLevel()), UserData::DataType::UserInfo);
  OnScreen::AddMainQuestProgress(KindFor(index, QuestType::DungeonLevel1), 1);
  CountLevel();
  root.SetNewMapQuestProgress(KindFor(index, NewMapQuestType::DungeonLevel1), OpenLevel());
}

void Dungeon::CountLevel() const {
  const WeeklyQuestType kind = All.at(index).weeklyLevel;
  Root::Instance()->SetWeeklyQuestProgress(kind, BestLevel(kind) - 1);
}

void Dungeon::CountClear() const {
  Root& root = *Root::Instance();
  OnScreen::AddMainQuestProgress(KindFor(index, QuestType::DungeonClear1), 1);
  root.AddDailyQuestProgress(KindFor(index, DailyQuestType::DungeonClear1), 1);
  root.AddWeeklyQuestProgress(KindFor(index, WeeklyQuestType::DungeonClear1), 1);
  root.AddRouletteQuestProgress(KindFor(index, RouletteQuestType::DungeonClear1), 1);
}

std::vector<std::pair<const ItemTableData*, int>> Dungeon::RewardsAt(int level) const {
  const GameData& tables = *Root::Instance()->GameData;
  std::vector<std::pair<const ItemTableData*, int>> rewards;
  if (const auto* row = tables.GetTableDataByID<DungeonStageData>(index))
    for (int i = 0; i < row->RewardKeys.size(); ++i)
      if (const auto* item = tables.GetTableDataByID<ItemTableData>(row->RewardKeys[i]))
        rewards.emplace_back(item, ToInt(row->RewardCountVal[i] + row->RewardModVal[i] * (level - std::int64_t(1))));
  return rewards;
}

std::vector<ItemData> Dungeon::GrantRewards(int level, Contents contents) const {
  std::vector<ItemData> granted;
  for (const auto& [item, count] : RewardsAt(level))
    if (count > 0) Root::Instance()->SetRewardItemDatas(int(item->ItemType), count, granted, contents);
  return granted;
}

}  // namespace kestrune
