// What the ends of the battle modes pay, and what the boxes of equipment ask about.

#include <algorithm>
#include <array>

#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/BoxLevelData.h"
#include "game/data/records/DungeonLevelData.h"
#include "game/data/records/DungeonStageData.h"
#include "game/data/records/GuildDungeonData.h"
#include "game/data/records/ItemTableData.h"
#include "game/data/records/NewMapQuestData.h"
#include "game/hud/HUD.h"
#include "game/rules/ItemData.h"
#include "game/rules/OnScreen.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"

namespace kestrune {

namespace {

// Kinds of quests in the order of the dungeons.
template <class Type>
using Five = std::array<Type, 5>;

using Ticket = bool (Root::*)(int, Contents, std::string_view, bool);
constexpr Five<Ticket> Tickets = {&Root::AddDungeonTicket1, &Root::AddDungeonTicket2, &Root::AddDungeonTicket3,
                                  &Root::AddDungeonTicket4, &Root::AddDungeonTicket5};

constexpr Five<QuestType> MainLevels = {QuestType::DungeonLevel1, QuestType::DungeonLevel2, QuestType::DungeonLevel3,
                                        QuestType::DungeonLevel4, QuestType::DungeonLevel5};
constexpr Five<WeeklyQuestType> WeeklyLevels = {WeeklyQuestType::DungeonLevel1, WeeklyQuestType::DungeonLevel2,
                                                WeeklyQuestType::DungeonLevel3, WeeklyQuestType::DungeonLevel4,
                                                WeeklyQuestType::DungeonLevel5};
constexpr Five<NewMapQuestType> MapLevels = {NewMapQuestType::DungeonLevel1, NewMapQuestType::DungeonLevel2,
                                             NewMapQuestType::DungeonLevel3, NewMapQuestType::DungeonLevel4,
                                             NewMapQuestType::DungeonLevel5};

// Two dungeons share a kind of quest: the better one counts, so that clearing the other takes nothing back.
int BestLevel(const UserData& user, WeeklyQuestType kind) {
  int best = 0;
  for (std::size_t i = 0; i < WeeklyLevels.size(); ++i)
    if (WeeklyLevels[i] == kind) best = std::max(best, user.DungeonLevel.at(i));
  return best;
}

std::vector<ItemData> Pay(Root& root, Contents contents, std::initializer_list<std::pair<Item, int>> goods) {
  std::vector<ItemData> rewards;
  for (const auto& [item, count] : goods) root.SetRewardItemDatas(int(item), count, rewards, contents);
  return rewards;
}

// These kinds follow one another.
template <class Type>
Type ClearQuest(int dungeon) {
  return Type(int(Type::DungeonClear1) + dungeon);
}

}  // namespace

void Root::AddDungeonReward() {
  const int dungeon = DungeonIdx;
  int& open = UserData->DungeonLevel.at(dungeon);
  if (DungeonLevel >= open) {
    const int most = GameData->TableDataDic<DungeonLevelData>().size();
    SaveManager::SetValue(open, std::min(open + 1, most), UserData::DataType::UserInfo);
    OnScreen::AddMainQuestProgress(MainLevels[dungeon], 1);
    SetWeeklyQuestProgress(WeeklyLevels[dungeon], BestLevel(*UserData, WeeklyLevels[dungeon]) - 1);
    SetNewMapQuestProgress(MapLevels[dungeon], open);
  }

  (this->*Tickets[dungeon])(-1, dungeon == 4 ? Contents::NONE : Contents::DUNGEON, {}, true);
  OnScreen::AddMainQuestProgress(ClearQuest<QuestType>(dungeon), 1);
  AddDailyQuestProgress(ClearQuest<DailyQuestType>(dungeon), 1);
  AddWeeklyQuestProgress(ClearQuest<WeeklyQuestType>(dungeon), 1);
  AddRouletteQuestProgress(ClearQuest<RouletteQuestType>(dungeon), 1);

  std::vector<ItemData> rewards;
  if (const auto* row = GameData->GetTableDataByID<DungeonStageData>(dungeon))
    for (int i = 0; i < row->RewardKey.size(); ++i)
      if (const auto* item = GameData->GetTableDataByID<ItemTableData>(row->RewardKey[i]))
        SetRewardItemDatas(int(item->ItemType), row->RewardCount[i] + row->RewardMOD[i] * (DungeonLevel - 1), rewards,
                           Contents::DUNGEON_REWARD);
  OnScreen::OpenDungeons();
  OnScreen::ShowRewards(rewards);
}

std::vector<ItemData> Root::GetGuildBossReward() {
  return Pay(*this, Contents::GUILD_BOSS_REWARD, {{Item::JewelKey2, 1}, {Item::JewelKey3, 1}});
}

std::vector<ItemData> Root::GetGuildDungeonReward(int idx) {
  const auto* row = GameData->GetTableDataByID<GuildDungeonData>(idx);
  if (!row) return {};
  return Pay(*this, Contents::GUILD_DUNGEON_REWARD,
             {{Item::DragonTear, row->RewardCount[0]}, {Item::EquipmentDia, row->RewardCount[1]}});
}

void Root::AddWorldBossPlayReward() {
  OnScreen::OpenWorldBoss();
  OnScreen::ShowRewards(Pay(*this, Contents::WORLD_BOSS_REWARD,
                            {{Item::DragonPie, 100}, {Item::DragonFruit, 30}, {Item::DragonSkin, 15}}));
}

std::vector<Held<Equipment>> Root::GetEquipmentsExceptSlot() const {
  std::vector<Held<Equipment>> unworn;
  std::ranges::copy_if(UserData->InvenEquipmentDic, std::back_inserter(unworn), [this](const auto& piece) {
    return std::ranges::find(UserData->EquippedList, piece->ID) == UserData->EquippedList.end();
  });
  return unworn;
}
bool Root::IsInvenEquipmentFull() const {
  constexpr int places = 200;
  return std::ranges::count_if(UserData->InvenEquipmentDic, [this](const auto& piece) {
           return std::ranges::find(UserData->EquippedList, piece->ID) == UserData->EquippedList.end();
         }) >= places;
}
double Root::GetBoxLevelUpGoldAmount() const {
  const auto* row = GameData->GetTableDataByID<BoxLevelData>(UserData->BoxLevel);
  return row ? row->LevelUpGold : 0;
}

}  // namespace kestrune
