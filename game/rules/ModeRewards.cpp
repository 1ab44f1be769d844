// The rewards of the battle modes, and queries for the equipment boxes: the bag's content and the price of a step to
// the next level.

#include <algorithm>

#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/BoxLevelData.h"
#include "game/data/records/GuildDungeonData.h"
#include "game/rules/Dungeon.h"
#include "game/rules/ItemData.h"
#include "game/state/UserData.h"

namespace kestrune {

namespace {

std::vector<ItemData> Pay(Root& root, Contents contents, std::initializer_list<std::pair<Item, int>> goods) {
  std::vector<ItemData> rewards;
  for (const auto& [item, count] : goods) root.SetRewardItemDatas(int(item), count, rewards, contents);
  return rewards;
}

}  // namespace

std::vector<ItemData> Root::AddDungeonReward() {
  const Dungeon dungeon(DungeonIdx);
  dungeon.RecordWin(DungeonLevel);
  dungeon.AddTickets(-1);
  dungeon.CountClear();
  return dungeon.GrantRewards(DungeonLevel, Contents::DUNGEON_REWARD);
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

std::vector<ItemData> Root::AddWorldBossPlayReward() {
  return Pay(*this, Contents::WORLD_BOSS_REWARD,
             {{Item::DragonPie, 100}, {Item::DragonFruit, 30}, {Item::DragonSkin, 15}});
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
