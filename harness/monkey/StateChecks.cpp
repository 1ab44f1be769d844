#include "harness/monkey/StateChecks.h"

#include <fmt/format.h>

#include <cmath>

#include "game/state/documents/Topics.h"
#include "harness/SaveMarkCheck.h"
#include "server/Database.h"

namespace kestrune {

namespace {

class BalanceSearch {
 public:
  void Check(const char* name, double amount) {
    if (!(amount >= 0 && std::isfinite(amount)) && found.empty()) found = fmt::format("{} is {}", name, amount);
  }
  void Check(const char* name, const Card& card) { Check(name, card.Exp); }
  template <class Key, class Value>
  void Check(const char* name, const std::map<Key, Value>& amounts) {
    for (const auto& entry : amounts) Check(name, entry.second);
  }
  void Check(const char* name, const std::vector<int>& amounts) {
    for (const int amount : amounts) Check(name, amount);
  }

  std::string found;
};

}  // namespace

std::string FindNegativeBalance(const UserData& state) {
  BalanceSearch search;
#define CHECK(Field) search.Check(#Field, state.Field)
#define ASSET(Grant, Name, Field, Type, Start) CHECK(Field);
  ASSETS(ASSET)
#undef ASSET
  CHECK(Exp), CHECK(DragonExp), CHECK(EquipmentSalesGold), CHECK(FishingTicket), CHECK(CookTicket);
  CHECK(Dishes), CHECK(Ingredients), CHECK(DroppedItemList), CHECK(JewelDict), CHECK(DragonSwordRuneDict);
  CHECK(CoworkerDic), CHECK(HeroSkillDic), CHECK(DragonRelicDic);
  CHECK(OfflineAd), CHECK(BoxLevelUpAd), CHECK(FarmAd), CHECK(FarmStructureAd), CHECK(HeroTrainingAd);
  CHECK(DragonTrainingAd), CHECK(DragonSwordAd), CHECK(FishingAd), CHECK(LabAd), CHECK(DragonTripAd);
  CHECK(RuneAd1), CHECK(RuneAd2), CHECK(JewelAd1), CHECK(JewelAd2), CHECK(DungeonAds);
#undef CHECK
  return search.found;
}

std::string FindSaveDifference(UserData& state, Database& serverData) {
  const std::string account = state.GetAccountInfo(UserData::AccountInfoType::AccountID);
  const auto gather = [&](const char* query) { return Json(serverData.SelectValue<std::string>(query, account)); };
  UserData loaded(state.Tables);
  loaded.AccountInfoDic = state.AccountInfoDic;
  loaded.LoadUserItemDataFromServer(
      gather("SELECT json_group_array(json_object('index', code, 'value', amount)) FROM assets WHERE account_id = ?"));
  loaded.LoadSaveData(gather("SELECT json_group_object(name, body) FROM documents WHERE account_id = ?"));
  if (!loaded.DataInit) return "it cannot be loaded: " + loaded.LoadError;

  for (int code = int(Item::Gold); code <= int(Item::ClassUpTicket); ++code)
    if (const Item asset = Item(code); loaded.GetAsset(asset) != state.GetAsset(asset))
      return fmt::format("{} is {}, but saved as {}", NameOf(asset), state.GetAsset(asset), loaded.GetAsset(asset));
  for (const UserData::DataType topic : AllTopics) {
    if (UserData::GetSaveTable(topic).empty()) continue;
    const std::string played = state.GetSaveData(topic), saved = loaded.GetSaveData(topic);
    if (played == saved) continue;
    if (const std::string keys = SaveMarkCheck::Difference(topic, played, saved); !keys.empty())
      return fmt::format("the topic {} ( {})\n    played: {}\n    loaded: {}", NameOf(topic), keys, played, saved);
  }
  return {};
}

}  // namespace kestrune
