#include "game/data/GameData.h"
#include "game/data/records/CoworkerData.h"
#include "game/data/records/HeroSkillData.h"
#include "game/state/Records.h"
#include "game/state/TableFit.h"
#include "game/state/documents/KeyDocument.h"
#include "game/state/documents/Topics.h"

namespace kestrune {
namespace {

using enum DocumentKey::Form;

const DocumentKey equipmentKeys[] = {KEY(1, InvenEquipmentDic, Quoted)};

const DocumentKey swordKeys[] = {
    KEY(2, HasSword, Quoted),
    KEY(0, HasEventSword, Quoted),
    KEY(1, DragonSwordStat, Fixed),
};

template <class Card>
void WriteCards(JsonWriter& json, std::map<int, Card>& cards, std::map<int, Card> unknown) {
  SaveEach(cards);
  if (unknown.empty()) return WriteJson(json, cards);
  for (const auto& [id, card] : cards) unknown[id] = card;
  WriteJson(json, unknown);
}

// Gives the cards that the table has no row for.
template <class Card>
std::map<int, Card> ReadCards(const Json& document, std::map<int, Card>& cards, int rows) {
  ReadJson(document, cards);
  std::map<int, Card> unknown(cards.lower_bound(rows), cards.end());
  cards.erase(cards.lower_bound(rows), cards.end());
  InitEach(cards);
  return unknown;
}

}  // namespace

void GetSaveEquipmentDic(UserData& state, JsonWriter& json) {
  SaveEach(state.InvenEquipmentDic);
  WriteKeys(equipmentKeys, state, json);
}

void SetEquipmentData(UserData& state, const Json& document) {
  ReadKeys(equipmentKeys, document, state);
  InitEach(state.InvenEquipmentDic);
  for (int& worn : state.EquippedList)
    if (std::ranges::none_of(state.InvenEquipmentDic, [&](const auto& piece) { return piece->ID == worn; })) worn = -1;
}

void GetSaveCoworkerDic(UserData& state, JsonWriter& json) {
  WriteCards(json, state.CoworkerDic, state.Unknown.Coworkers);
}

void SetCoworkerData(UserData& state, const Json& document) {
  state.Unknown.Coworkers = ReadCards(document, state.CoworkerDic, state.Tables.Rows<CoworkerData>().size());
}

void GetSaveHeroSkillDic(UserData& state, JsonWriter& json) {
  WriteCards(json, state.HeroSkillDic, state.Unknown.HeroSkills);
}

void SetHeroSkillData(UserData& state, const Json& document) {
  state.Unknown.HeroSkills = ReadCards(document, state.HeroSkillDic, state.Tables.Rows<HeroSkillData>().size());
}

void GetSaveDragonList(UserData& state, JsonWriter& json) {
  WriteJson(json, SaveEach(state.DragonList));
}

void SetDragonData(UserData& state, const Json& document) {
  ReadJson(document, state.DragonList);
  FitDragons(state);
}

void GetSaveTripDragonList(UserData& state, JsonWriter& json) {
  std::vector<TripDragon> all = SaveEach(state.TripDragonList);
  all.insert(all.end(), state.Unknown.TripDragons.begin(), state.Unknown.TripDragons.end());
  WriteJson(json, all);
}

void SetDragonTripData(UserData& state, const Json& document) {
  ReadJson(document, state.TripDragonList);
  FitTripDragons(state);
}

void GetSaveDragonRelicDic(UserData& state, JsonWriter& json) {
  WriteJson(json, SaveEach(state.DragonRelicDic));
}

void SetDragonRelicData(UserData& state, const Json& document) {
  ReadJson(document, state.DragonRelicDic);
  InitEach(state.DragonRelicDic);
}

void GetSaveDragonSwordRuneDic(UserData& state, JsonWriter& json) {
  WriteJson(json, state.DragonSwordRuneDict);
}

void SetDragonSwordRuneData(UserData& state, const Json& document) {
  ReadJson(document, state.DragonSwordRuneDict);
}

void GetSaveJewelDic(UserData& state, JsonWriter& json) {
  WriteJson(json, state.JewelDict);
}

void SetJewelData(UserData& state, const Json& document) {
  ReadJson(document, state.JewelDict);
}

void GetSaveDragonSwordDic(UserData& state, JsonWriter& json) {
  WriteKeys(swordKeys, state, json);
}

void SetDragonSwordData(UserData& state, const Json& document) {
  ReadKeys(swordKeys, document, state);
  FitDragonSword(state);
}

}  // namespace kestrune
