#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "game/state/documents/KeyDocument.h"
#include "game/state/documents/Topics.h"

namespace kestrune {
namespace {

using enum DocumentKey::Form;

void ReadAccelerateTickets(const Json* json, UserData& state) {
  state.AccelerateTicket = state.Tables.DefaultAccTicket;
  if (json) ReadJson(*json, state.AccelerateTicket);
}

#define ITEM(Name, ...) KEY(int(Item::Name), Name __VA_OPT__(, ) __VA_ARGS__)
const DocumentKey keys[] = {
    ITEM(Gold),
    ITEM(Dia),
    FieldKey(int(Item::Box), "Box", &UserData::ItemBox),
    ITEM(SkillTicket),
    ITEM(CoworkerTicket),
    ITEM(DungeonTicket1),
    ITEM(DungeonTicket2),
    ITEM(DungeonTicket3),
    ITEM(DungeonTicket4),
    ITEM(DungeonTicket5),
    ITEM(DragonFruit),
    ITEM(DragonTear, Plain, 5),
    ITEM(DragonSoul),
    ITEM(DragonSkin),
    ITEM(DragonPie),
    ITEM(RelicTicket),
    ITEM(RuneTicket, Plain, 0),
    {int(Item::AccelerateTicket), "AccelerateTicket", ITEM(AccelerateTicket).write, ReadAccelerateTickets},
    ITEM(LumberyTicket),
    ITEM(Wood),
    ITEM(Rock),
    ITEM(DragonCrops),
    ITEM(FertBasic),
    ITEM(FertPro),
    ITEM(SeedBasic),
    ITEM(SeedMid),
    ITEM(SeedHigh),
    ITEM(FarmHammer),
    ITEM(AnimalCoin, Plain, 5),
    ITEM(TrainingCoin),
    ITEM(RouletteCoin),
    ITEM(PVPTicket),
    ITEM(PVPCoin),
    ITEM(GuildDungeonTicket),
    ITEM(GuildBossTicket),
    ITEM(GuildCoin),
    ITEM(EquipmentDia),
    ITEM(JewelKey1),
    ITEM(JewelKey2),
    ITEM(JewelKey3),
    ITEM(FishingHammer),
    ITEM(CostumeTicket),
    ITEM(TowerCoin),
    ITEM(WorldBossTicket),
    ITEM(EventCoin),
    ITEM(ADFree),
    ITEM(StagePass),
    ITEM(LevelPass),
    ITEM(BoxPass),
    ITEM(SkillPass),
    ITEM(CoworkerPass),
    ITEM(RubyFund),
    ITEM(DragonFruitFund),
    ITEM(BoxFund),
    ITEM(Membership1),
    ITEM(Membership2),
    ITEM(Membership3),
    ITEM(ClassUpTicket),
};
#undef ITEM
#define ASSET(...) +1
static_assert(std::size(keys) == 0 ASSETS(ASSET), "each asset needs its line");
#undef ASSET

// The server counts in 64 bits; what a smaller counter cannot hold becomes its limit.
void ReadAmount(const Json& json, int& amount) {
  std::int64_t wide = 0;
  ReadJson(json, wide);
  amount = ToInt(wide);
}
void ReadAmount(const Json& json, auto& amount) {
  ReadJson(json, amount);
}

void ReadAsset(UserData& state, const Json& entry, int place) {
  if (!entry.Find("index")) return Log::Warning("[DeserializeItem] index key not exist, i={}", place);
  int code = 0;
  ReadJson(entry["index"], code);
  if (NameOf(Item(code)).empty())
    return Log::Warning("[DeserializeItem] undefined ItemType index: {}, i={}", code, place);
  const Json& amount = entry["value"];
  if (amount.IsNull()) throw DocumentError("an amount is missing");
  state.KnownAssets.push_back(Item(code));
  switch (Item(code)) {
#define ASSET(Grant, Name, Field, Type, Start) \
  case Item::Name: return ReadAmount(amount, state.Field);
    ASSETS(ASSET)
#undef ASSET
  }
}

}  // namespace

void GetSaveItemDic(UserData& state, JsonWriter& json) {
  WriteKeys(keys, state, json);
}

void SetItemData(UserData& state, const Json& document) {
  ReadKeys(keys, document, state);
}

DocumentKey AssetsKey(int number) {
  const auto write = [](JsonWriter& json, const UserData& state) { WriteKeys(keys, state, json); };
  // Documents of older versions of the game lack this key: then the server's list stands.
  const auto read = [](const Json* assets, UserData& state) {
    state.BringsAssets = assets && !state.AreAssetsListed;
    if (!assets) return;
    for (const DocumentKey& key : keys) {
      const auto asset = Item(key.number);
      const bool isListed = std::ranges::count(state.KnownAssets, asset);
      // An asset that the list lacks was not corrected there, so its amount is taken from the document. One that the
      // document lacks is unknown to the older version of the game that has saved it: the list's amount stays.
      if (isListed && (state.AreAssetsListed || !assets->Find(key.name))) continue;
      if (!isListed) state.KnownAssets.push_back(asset);
      const std::int64_t listed = state.GetAsset(asset);
      ReadKeys({&key, 1}, *assets, state);
      if (state.GetAsset(asset) != listed) state.MarkRepaired(asset);
    }
  };
  return {number, "Assets", write, read};
}

void UserData::LoadUserItemDataFromServer(const Json& assets) {
  KnownAssets.clear();
  AssetsError.clear();
  if (assets.IsNull()) return;
  try {
    const Unquoted list(assets);
    for (int place = 0; const Json& entry : list.Items()) ReadAsset(*this, entry, place++);
  } catch (const DocumentError& error) {
    // With a default in the place of a balance, the next grant would overwrite what the server holds.
    AssetsError = std::string("Item: ") + error.what();
  }
}

}  // namespace kestrune
