// Cards, costumes and dragon levels.

#include <algorithm>

#include "game/app/Root.h"
#include "game/app/services/AnalyticsManager.h"
#include "game/data/ContentOpenLevel.h"
#include "game/data/DragonSwordData.h"
#include "game/data/GameData.h"
#include "game/data/RewardKey.h"
#include "game/data/records/ClassCostumeData.h"
#include "game/data/records/CustomizeData.h"
#include "game/data/records/NewMapQuestData.h"
#include "game/net/HttpRequest.h"
#include "game/net/requests/GameLog.h"
#include "game/rules/OnScreen.h"
#include "game/rules/TimeManager.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"

namespace kestrune {

namespace {

using Topic = UserData::DataType;

// A first copy is the card itself; every further one is experience.
template <class Card>
void AddCard(std::map<int, Card>& cards, int id, int count, int playerLevel, Topic topic) {
  if (count <= 0) return;
  if (const auto owned = cards.find(id); owned != cards.end())
    return SaveManager::SetValue(owned->second.Exp, owned->second.Exp + count, topic);
  Card card;
  card.ID = id;
  card.Exp = count - 1;
  // The decks that are open already show it as new.
  card.ContNew = {playerLevel >= ContentOpenLevel::PVP, playerLevel >= ContentOpenLevel::WorldBoss,
                  playerLevel >= ContentOpenLevel::Tower};
  SaveManager::SetDictionaryValue(cards, id, card, topic);
}

// Necks and faces consist of several pictures; the first one hangs on the slot.
struct CostumePlace {
  const char* slot;
  const char* suffix;
};
constexpr CostumePlace CostumePlaces[] = {{"sword", ""}, {"shield", ""},  {"cap", ""}, {"neck0", "_0"},
                                          {"body", ""},  {"face0", "_0"}, {"hair", ""}};

}  // namespace

void Root::AddCoworkerCard(int id, int count) {
  if (TD && UserData->CoworkerDic.empty()) TD->TrackEvent("mercenary_first_acquire");
  AddCard(UserData->CoworkerDic, id, count, UserData->PlayerLevel, Topic::Coworker);
}
void Root::AddHeroSkillCard(int id, int count) {
  if (TD && UserData->HeroSkillDic.empty()) TD->TrackEvent("skill_first_acquire");
  AddCard(UserData->HeroSkillDic, id, count, UserData->PlayerLevel, Topic::HeroSkill);
}

void Root::AddInitialCard() {
  for (const int id : {0, 1})
    if (!UserData->CoworkerDic.contains(id)) AddCoworkerCard(id);
  for (const int id : {0, 1}) {
    if (UserData->HeroSkillDic.contains(id)) continue;
    AddHeroSkillCard(id);
    if (id == 0) SaveManager::SetListIdx(UserData->HeroSkillList, 0, id, Topic::Property);
  }
}

void Root::AddInitialCustom() {
  for (const CustomizeData& row : GameData->TableDataDic<CustomizeData>())
    if (row.InitialProvide) AddCustomizeItems(row.ID);
}

void Root::AddCustomizeItems(int id) {
  std::vector<int>& owned = UserData->CustomizeItems;
  if (DragonSwordOf(id) >= 0 || std::ranges::find(owned, id) != owned.end()) return;
  SaveManager::AddToList(owned, id, Topic::Customize);
}

void Root::AddCustomNewDic(int id) {
  if (DragonSwordOf(id) < 0) SaveManager::SetDictionaryValue(UserData->CustomNewDic, id, true, Topic::ContentInit);
}

void Root::SaveHeroCostume() {
  const auto rows = GameData->TableDataDic<ClassCostumeData>();
  const auto row = std::ranges::find(rows, UserData->HeroClass, &ClassCostumeData::HeroClass);
  if (row == rows.end()) return;

  // An equipped dragon sword keeps its look.
  const DragonSwordDataContainer* sword =
      UserData->DragonSword == -1 ? nullptr : DragonSwordData->GetData(UserData->DragonSword);
  const std::pair<CustomizeType, int> worn[] = {{CustomizeType::Weapon, sword ? sword->CustomizeKey : row->Weapon},
                                                {CustomizeType::Shield, row->Shield},
                                                {CustomizeType::Head, row->Head},
                                                {CustomizeType::Neck, row->Neck},
                                                {CustomizeType::Armor, row->Armor}};
  for (const auto& [type, id] : worn)
    if (GameData->GetTableDataByID<CustomizeData>(id)) SaveCustomizeInfo(type, id);
  for (const int id : {row->Weapon, row->Shield, row->Head, row->Neck, row->Armor})
    if (GameData->GetTableDataByID<CustomizeData>(id)) AddCustomizeItems(id);
}

void Root::SaveCustomizeAttachment(CustomizeType type, int id) {
  const CustomizeData* row = GameData->GetTableDataByID<CustomizeData>(id);
  if (!row || int(type) < 0 || int(type) >= int(std::size(CostumePlaces))) return;
  const CostumePlace& place = CostumePlaces[int(type)];
  OnScreen::Wear(place.slot, Sprite::Find(std::string(row->SpriteName) + place.suffix));
  if (const int sword = DragonSwordOf(id); type == CustomizeType::Weapon && sword >= 0)
    OnScreen::WearDragonSword(sword);
  SaveCustomizeInfo(type, id);
}

void Root::SaveCustomizeInfo(CustomizeType type, int id) {
  SaveManager::SetDictionaryValue(UserData->CustomizeDic, type, id, Topic::Customize);
}

void Root::UpgradeDragonLevel() {
  SaveManager::SetValue(UserData->DragonLevel, UserData->DragonLevel + 1, Topic::Property);
  HttpRequest->SendLog("DragonLevelUp", UserData->DragonLevel, TimeManager->NowTime, GameLog::DragonLevelUp);
  TD->TrackEvent("summon_dragon_level_up");
  SetNewMapQuestProgress(NewMapQuestType::DragonLevel, UserData->DragonLevel);
}

}  // namespace kestrune
