#include "game/state/TableFit.h"

#include "game/data/GameData.h"
#include "game/data/records/CookFarmingData.h"
#include "game/data/records/DishData.h"
#include "game/data/records/FusionRuneData.h"
#include "game/data/records/GuildStoreData.h"
#include "game/data/records/IAPData.h"
#include "game/data/records/LabData.h"
#include "game/data/records/NewMapQuestData.h"
#include "game/data/records/PVPStoreData.h"
#include "game/data/records/StoreData.h"
#include "game/data/records/TotalSpendRewardData.h"
#include "game/data/records/TowerStoreData.h"
#include "game/data/records/TutorialQuestData.h"
#include "game/state/Records.h"
#include "game/state/UserData.h"

namespace kestrune {
namespace {

constexpr int EquipmentSlots = 9, FusionRuneCount = 6;

// A saved quest counts what its row asks for today. Those that ask for rune tickets, which nothing takes, get another
// goal.
template <class Quest, class Row, class Type>
void FitCountedQuests(std::map<int, Quest>& quests, TableView<Row> rows, Type newGoal) {
  for (const Row& row : rows) {
    Quest& quest = quests.try_emplace(row.ID, Quest{{.type = row.QuestType, .ID = row.ID}}).first->second;
    if (quest.type != Type::UseSwordRuneTicket) quest.type = row.QuestType;
  }
  for (auto& [id, quest] : quests)
    if (quest.type == Type::UseSwordRuneTicket) quest.type = newGoal;
  InitEach(quests);
}

template <class Quest, class Row>
void DropWithoutRow(std::map<int, Quest>& quests, TableView<Row> rows) {
  std::erase_if(quests, [&](const auto& entry) { return !rows.Find(entry.first); });
}

template <class Row>
void AddCounters(std::map<int, int>& counters, TableView<Row> rows) {
  for (const Row& row : rows) counters.try_emplace(row.ID, 0);
}

}  // namespace

void FitProperty(UserData& state) {
  FillUp(state.HasEventDragon, state.Tables.EventDragonCount);
  ArrangeByID(state.EquipmentSlotDatas, 0, EquipmentSlots);
  InitEach(state.EquipmentSlotDatas, state.Tables);
  state.Unknown.FusionRunes = ArrangeByID(state.FusionRunes, FirstFusionRune, FusionRuneCount);
  InitEach(state.FusionRunes, state.Tables);
}

void FitDragons(UserData& state) {
  for (Dragon& newer : ArrangeByID(state.DragonList, 0, state.Tables.DragonCount))
    state.DragonList.push_back(std::move(newer));
  InitEach(state.DragonList, state.Tables);
  state.MarkRepaired(UserData::DataType::Dragon);
}

void FitTripDragons(UserData& state) {
  state.Unknown.TripDragons = ArrangeByID(state.TripDragonList, 0, state.Tables.DragonCount);
  InitEach(state.TripDragonList);
}

void FitDragonSword(UserData& state) {
  const std::vector<int>& unlockLevels = state.Tables.SwordUnlockLevels;
  FillUp(state.HasSword, int(unlockLevels.size()));
  for (std::size_t sword = 0; sword < unlockLevels.size(); ++sword)
    if (state.DragonSwordLevel < unlockLevels[sword]) state.HasSword[sword] = false;
  FillUp(state.HasEventSword, state.Tables.EventSwordCount);
}

void FitUserInfo(UserData& state) {
  FillUp(state.NewMapQuestDone, state.Tables.Rows<NewMapQuestData>().size());
  FillUp(state.TotalSpendRewardGet, state.Tables.Rows<TotalSpendRewardData>().size());
}

void FitQuests(UserData& state) {
  const auto tutorials = state.Tables.Rows<TutorialQuestData>();
  for (const auto& row : tutorials) state.TutorialQuestDic.try_emplace(row.ID, TutorialQuest{row.Tutorial, row.ID});
  DropWithoutRow(state.TutorialQuestDic, tutorials);

  const auto maps = state.Tables.Rows<NewMapQuestData>();
  for (const auto& row : maps)
    if (!std::ranges::count(state.NewMapQuest, row.ID, &StepQuest::ID)) state.NewMapQuest.push_back({{.ID = row.ID}});
  std::erase_if(state.NewMapQuest, [&](const StepQuest& quest) { return !maps.Find(quest.ID); });
  InitEach(state.NewMapQuest);
}

void FitDailyQuests(UserData& state) {
  DropWithoutRow(state.DailyQuestDic, state.Tables.Rows<DailyQuestData>());
  FitCountedQuests(state.DailyQuestDic, state.Tables.Rows<DailyQuestData>(), DailyQuestType::KillEnemy);
}

void FitWeeklyQuests(UserData& state) {
  FitCountedQuests(state.WeeklyQuestDic, state.Tables.Rows<WeeklyQuestData>(), WeeklyQuestType::UseTotem);
}

void FitRouletteQuests(UserData& state) {
  FitCountedQuests(state.RouletteQuestDic, state.Tables.Rows<RouletteQuestData>(), RouletteQuestType::KillEnemy);
}

void FitStore(UserData& state) {
  const StateTables& tables = state.Tables;
  AddCounters(state.StoreBuyCountDic, tables.Rows<StoreData>());
  AddCounters(state.PVPStoreBuyCountDic, tables.Rows<PVPStoreData>());
  AddCounters(state.GuildStoreBuyCountDic, tables.Rows<GuildStoreData>());
  AddCounters(state.TowerStoreBuyCountDic, tables.Rows<TowerStoreData>());

  const auto countPacks = [&](std::vector<int>& counters, int firstType, int lastType) {
    const auto isOfKind = [=](const IAPData& row) { return row.Type >= firstType && row.Type <= lastType; };
    FillUp(counters, int(std::ranges::count_if(tables.Rows<IAPData>(), isOfKind)));
  };
  countPacks(state.DailyPackBuyCount, 1, 1);
  countPacks(state.WeeklyPackBuyCount, 2, 2);
  countPacks(state.MonthlyPackBuyCount, 3, 3);
  countPacks(state.EPackBuyCount, 4, 4);
  countPacks(state.ConPackBuyCount, 5, 5);
  countPacks(state.ConsumePackBuyCount, 101, 200);
}

void FitLabs(UserData& state) {
  for (const LabData& row : state.Tables.Rows<LabData>()) state.LabDic.try_emplace(row.ID, Lab{.ID = row.ID});
  InitEach(state.LabDic);
}

void FitCook(UserData& state) {
  FillUp(state.Ingredients, state.Tables.Rows<CookFarmingData>().size());
  FillUp(state.Dishes, state.Tables.Rows<DishData>().size());
}

}  // namespace kestrune
