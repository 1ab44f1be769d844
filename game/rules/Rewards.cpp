// Grants rewards by their keys.

#include <algorithm>
#include <string>
#include <unordered_map>

#include "engine/base/Log.h"
#include "game/app/Root.h"
#include "game/data/DragonSwordData.h"
#include "game/data/GameData.h"
#include "game/data/Grades.h"
#include "game/data/RewardKey.h"
#include "game/data/TransformationData.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/CharacterResourceData.h"
#include "game/data/records/CookFarmingData.h"
#include "game/data/records/CoworkerData.h"
#include "game/data/records/CustomizeData.h"
#include "game/data/records/HeroSkillData.h"
#include "game/data/records/ItemTableData.h"
#include "game/rules/EventPrizes.h"
#include "game/rules/ItemData.h"
#include "game/rules/OnScreen.h"
#include "game/rules/SavedList.h"
#include "game/rules/TimeManager.h"
#include "game/rules/TownTasks.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"

namespace kestrune {

namespace {

using Topic = UserData::DataType;

// Costumes that are lent for a week.
constexpr int FirstLimitedCostume = 501200, LastLimitedCostume = 501211;
constexpr std::int64_t LimitedCostumeSeconds = 7 * 86400;

std::string Text(const Root& root, int id) {
  return std::string(root.GameData->LocalizedText(id));
}

void AddCoworkerReward(Root& root, int key, int id, int count, std::vector<ItemData>& rewards) {
  const GameData& tables = *root.GameData;
  const auto* row = tables.GetTableDataByID<CoworkerData>(id);
  if (!row) return;
  ItemData line;
  line.Count = count;
  if (const auto* unit = tables.GetTableDataByID<CharacterData>(row->CharacterKey))
    line.Name = Text(root, unit->NameKey);
  if (const auto* looks = tables.GetTableDataByID<CharacterResourceData>(row->CharacterKey)) line.Icon = looks->Icon;
  line.BGIcon = GradeBox(row->Grade);
  line.IsCoworker = true;
  line.Key = key;
  rewards.push_back(std::move(line));
  root.AddCoworkerCard(id, count);
  OnScreen::RefreshHeroStats();
}

void AddSkillReward(Root& root, int key, int id, int count, std::vector<ItemData>& rewards) {
  const auto* row = root.GameData->GetTableDataByID<HeroSkillData>(id);
  if (!row) return;
  ItemData line;
  line.Count = count;
  line.Name = Text(root, row->NameKey);
  line.Icon = row->SkillIcon;
  line.BGIcon = GradeBox(row->Grade);
  line.IsSkill = true;
  line.Key = key;
  rewards.push_back(std::move(line));
  root.AddHeroSkillCard(id, count);
  OnScreen::RefreshHeroStats();
}

}  // namespace

ItemData Root::GetItemData(const ItemTableData& row, int count) const {
  ItemData line;
  line.ID = int(row.ItemType);
  line.Count = count;
  line.Name = Text(*this, row.NameKey);
  line.Icon = row.Icon;
  line.BGIcon = row.BGIcon;
  return line;
}

// Tables are downloaded, so they may name the grants below and nothing else.
bool Root::CallMethodByString(std::string_view name, int count, Contents contents, std::string_view subContents,
                              bool log) {
  using Grant = void (*)(Root&, int, Contents, std::string_view, bool);
  static const std::unordered_map<std::string_view, Grant> grants = {
#define ASSET(Method, ...)                                                              \
  {#Method, [](Root& root, int add, Contents from, std::string_view sub, bool logged) { \
     root.Method(add, from, sub, logged);                                               \
   }},
      CURRENCIES(ASSET) PURCHASES(ASSET)
#undef ASSET
  };
  const auto grant = grants.find(name);
  if (grant == grants.end()) return false;
  grant->second(*this, count, contents, subContents, log);
  return true;
}

ItemData Root::AddRewardByID(Item itemType, int count, Contents contents, std::string_view subContents, bool log) {
  const ItemTableData* row = GameData->GetItemTableData(itemType);
  if (!row) return {};
  if (CallMethodByString(row->AddFunction, count, contents, subContents, log)) return GetItemData(*row, count);
  Log::Error("no reward is given by '{}', which item {} names", row->AddFunction, row->ID);
  return {};
}

void Root::SetRewardItemDatas(int key, int count, std::vector<ItemData>& rewards, Contents contents,
                              std::string_view subContents, bool log) {
  const auto [kind, id] = RewardKey(key);
  switch (kind) {
    case RewardKind::Asset:
      if (const ItemData line = AddRewardByID(Item(id), count, contents, subContents, log); line.ID != 0)
        rewards.push_back(line);
      break;
    case RewardKind::Costume:
    case RewardKind::Dragon:
      if (const auto [prize, coins] = PrizeFor(key, count); prize != key)
        return SetRewardItemDatas(prize, coins, rewards, contents, subContents, log);
      kind == RewardKind::Dragon ? AddDragonReward(id, rewards) : AddCostumeReward(id, count, rewards);
      break;
    case RewardKind::Coworker: AddCoworkerReward(*this, key, id, count, rewards); break;
    case RewardKind::Skill: AddSkillReward(*this, key, id, count, rewards); break;
    case RewardKind::Ingredient:
    case RewardKind::Unknown: break;
  }
}

void Root::AddCostumeReward(int id, int count, std::vector<ItemData>& rewards) {
  const auto* row = GameData->GetTableDataByID<CustomizeData>(id);
  if (!row) return;
  if (const int idx = DragonSwordOf(id); idx >= 0) {
    // A sword is owned by its own mark, its costume comes with it.
    const DragonSwordDataContainer* sword = DragonSwordData->GetData(idx);
    if (!sword || sword->SpecialSwordIdx < 0) return;
    WriteAt(UserData->HasEventSword, sword->SpecialSwordIdx, 1, Topic::DragonSword);
  } else {
    if (id >= FirstLimitedCostume && id <= LastLimitedCostume)
      SaveManager::SetDictionaryValue(UserData->LimitTimeCustom, id, TimeManager->NowTime + LimitedCostumeSeconds,
                                      Topic::Customize);
    AddCustomizeItems(id);
    AddCustomNewDic(id);
  }
  ItemData line;
  line.ID = row->ID;
  line.Count = count;
  line.Name = Text(*this, row->NameKey);
  line.Icon = row->IconName;
  line.IsCustom = true;
  rewards.push_back(std::move(line));
  OnScreen::RefreshHeroStats();
}

void Root::AddDragonReward(int idx, std::vector<ItemData>& rewards) {
  const TransformationDataContainer* dragon = TransformationData->GetData(idx);
  if (!dragon || dragon->SpecialDragonIdx < 0) return;
  ItemData line;
  line.Name = Text(*this, dragon->NameKey);
  line.IsDragon = true;
  line.Key = RewardKey::FirstDragon + idx;
  line.RewardDragonIdx = idx;
  rewards.push_back(std::move(line));
  WriteAt(UserData->HasEventDragon, dragon->SpecialDragonIdx, 1, Topic::Property);
  if (TownTasks::OpenTrips(*this)) OnScreen::AnnounceTrips();
}

void Root::AddRewardByItemKey(int key, int count, Contents contents) {
  std::vector<ItemData> rewards;
  SetRewardItemDatas(key, count, rewards, contents);
  OnScreen::ShowRewards(rewards);
}

void Root::AddDroppedItem(Item itemType, int count) {
  SaveManager::SetValue(UserData->DroppedItemList[itemType], UserData->DroppedItemList[itemType] + count,
                        Topic::UserInfo);
}

void Root::AddCookIngredient(int id, int count) {
  // Row 0 has the maximum of all ingredients.
  const auto* row = GameData->GetTableDataByID<CookFarmingData>(0);
  const int owned = ReadAt(UserData->Ingredients, id) + count;
  WriteAt(UserData->Ingredients, id, row ? std::min(owned, row->MaxCount) : owned, Topic::Cook);
}

}  // namespace kestrune
