#include "game/app/services/AnalyticsManager.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/scene/World.h"
#include "game/app/Root.h"
#include "game/data/GameData.h"
#include "game/data/records/DragonTrainingData.h"
#include "game/data/records/EquipmentData.h"
#include "game/state/UserData.h"

namespace kestrune {

REGISTER(AnalyticsManager);

namespace {

template <class Cards>
Json DeckInfo(const char* kind, const std::vector<int>& deck, const Cards& cards) {
  Json info = Json::MakeList();
  for (const int id : deck)
    if (const auto card = cards.find(id); card != cards.end())
      info.Add(Json::MakeObject({{kind, id}, {"level", card->second.LV}}));
  return info;
}

Json EquipmentInfo(const UserData& user, const GameData& tables) {
  Json info = Json::MakeList();
  for (const int id : user.EquippedList) {
    const auto found = std::ranges::find(user.InvenEquipmentDic, id, [](const auto& piece) { return piece->ID; });
    if (found == user.InvenEquipmentDic.end()) continue;
    const Equipment& piece = **found;
    const auto* row = tables.GetTableDataByID<EquipmentData>(piece.EID);
    info.Add(Json::MakeObject({{"level", piece.Level},
                               {"grade", row ? row->Grade : 0},
                               {"ATK", piece.ATKStat},
                               {"HP", piece.HPStat},
                               {"DEF", piece.DEFStat}}));
  }
  return info;
}

Json DragonInfo(const Root& root) {
  using enum DragonTrainingStat;
  constexpr std::pair<const char*, DragonTrainingStat> Stats[] = {{"dragon_attack_up", ATK},
                                                                  {"dragon_hp_up", HP},
                                                                  {"dragon_defense_up", DEF},
                                                                  {"dragon_crit_rate_up", CRI},
                                                                  {"dragon_crit_damage_up", CRIDMG},
                                                                  {"stat_dragon_evasion_up", Evasion},
                                                                  {"stat_dragon_accuracy_up", Accuracy}};
  const UserData& user = *root.UserData;
  if (user.Tutorial <= Tutorial::Stat) return Json::MakeList();
  Json dragon = Json::MakeObject({{"id", user.CurrDragonIdx}, {"level", user.DragonLevel}});
  for (const auto& [name, stat] : Stats) dragon.Set(name, ToInt(root.GetTrainedDragonStat(stat, -1)));
  dragon.Set("dragon_training_stage", user.DragonList.at(user.CurrDragonIdx).DragonTrainingLevel);
  return Json::MakeList({dragon});
}

}  // namespace

AnalyticsManager* AnalyticsManager::Instance() {
  return World::Get().Find<AnalyticsManager>(true).Get();
}

void AnalyticsManager::OnCreate() {
  if (Instance() != this)
    object->Destroy();
  else if (!object->Parent())
    object->Keep();
}

std::string_view AnalyticsManager::GetEquipmentEvent(int idx) {
  constexpr std::string_view Events[] = {"equipped_weapon", "equipped_helmet", "equipped_armor",
                                         "equipped_neck",   "equipped_ring",   "equipped_shield",
                                         "equipped_glove",  "equipped_pants",  "equipped_shoes"};
  return idx >= 0 && idx < int(std::size(Events)) ? Events[idx] : "";
}

Json AnalyticsManager::GetCharSpecDic() {
  const Root* root = Root::Instance();
  if (!root || !root->UserData || !root->UserData->DataInit) return {};
  const UserData& user = *root->UserData;
  return Json::MakeObject({{"total_power", ToInt(root->GetAllCombatPower())},
                           {"skill_info", DeckInfo("skill", user.HeroSkillList, user.HeroSkillDic)},
                           {"mercenary_info", DeckInfo("mercenary", user.CoworkerList, user.CoworkerDic)},
                           {"equipment_info", EquipmentInfo(user, *root->GameData)},
                           {"dragon_info", DragonInfo(*root)}});
}

}  // namespace kestrune
