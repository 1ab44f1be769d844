#include <algorithm>

#include "engine/base/Numbers.h"
#include "game/app/Root.h"
#include "game/net/HttpRequest.h"
#include "game/net/requests/Deck.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"

namespace kestrune {
namespace {

using Slots = HttpRequest::Slots;

template <class Record>
std::optional<Record> Saved(Record record) {
  record.SaveInfo();
  return record;
}

template <class Card>
TeamSlots<Card> CardsIn(const Slots& slots, const std::map<int, Card>& owned) {
  TeamSlots<Card> cards;
  for (const int id : slots) {
    const auto card = owned.find(id);
    cards.push_back(card == owned.end() ? std::nullopt : Saved(card->second));
  }
  return cards;
}

std::optional<Dragon> DragonAt(int place) {
  const std::vector<Dragon>& dragons = Root::Instance()->UserData->DragonList;
  return place >= 0 && place < int(dragons.size()) ? Saved(dragons[place]) : std::nullopt;
}

template <class Kind = Deck>
Kind MakeDeck(const Slots& skills, const Slots* coworkers, int dragon) {
  const UserData& user = *Root::Instance()->UserData;
  Kind deck;
  deck.SkillList = CardsIn(skills, user.HeroSkillDic);
  if (coworkers) deck.CoworkerList = CardsIn(*coworkers, user.CoworkerDic);
  deck.DragonIdx = dragon;
  deck.CustomizeDic = user.CustomizeDic;
  deck.CombatPower = ToInt(Root::Instance()->GetAllCombatPower());
  deck.HeroClass = int(user.HeroClass);
  deck.PlayerLevel = user.PlayerLevel;
  deck.ProfileIcon = user.ProfileIcon;
  return deck;
}

WorldBossDeck MakeWorldBossDeck(const Slots& skills, const Slots& coworkers, int dragon) {
  auto deck = MakeDeck<WorldBossDeck>(skills, &coworkers, dragon);
  for (const int place : Root::Instance()->UserData->WorldBossDragonList) {
    const int slot = int(deck.WorldBossDragons.size());
    deck.WorldBossDragonIdx.push_back(deck.WorldBossDragons.emplace_back(DragonAt(place)) ? slot : -1);
  }
  return deck;
}

template <class Kind>
ServerCall DeckCall(std::string_view key, const Kind& deck, std::function<void()> callback) {
  JsonWriter body;
  body.BeginObject().Key(key).BeginList().Value(Kind::Header).Value(ToJsonText(deck)).EndList().EndObject();
  return {
      .path = "/user/update/deck", .body = std::move(body.Text()), .dispensable = true, .OnDone = std::move(callback)};
}

}  // namespace

void HttpRequest::UpdateStageDeck(const Slots& skillList, const Slots& coworkerList, int dragon,
                                  std::function<void()> callback) {
  if (IsRanked()) Send(DeckCall("stage_deck", MakeDeck(skillList, &coworkerList, dragon), callback));
}

void HttpRequest::UpdateKillDeck(const Slots& skillList, const Slots& coworkerList, int dragon,
                                 std::function<void()> callback) {
  if (IsRanked()) Send(DeckCall("battlepower_deck", MakeDeck(skillList, &coworkerList, dragon), callback));
}

void HttpRequest::UpdateWorldBossDeck(const Slots& skillList, const Slots& coworkerList, int dragon,
                                      std::function<void()> callback) {
  if (IsRanked()) Send(DeckCall("worldboss_deck", MakeWorldBossDeck(skillList, coworkerList, dragon), callback));
}

void HttpRequest::UpdateWorldBossDeck2(const Slots& skillList, const Slots& coworkerList, int dragon,
                                       std::function<void()> callback) {
  if (IsRanked()) Send(DeckCall("worldboss2_deck", MakeWorldBossDeck(skillList, coworkerList, dragon), callback));
}

void HttpRequest::UpdatePVPDeck(const Slots& skillList, const Slots& coworkerList, int dragon,
                                std::function<void()> callback) {
  if (!IsRanked()) return;
  auto deck = MakeDeck<PVPDeck>(skillList, &coworkerList, dragon);
  deck.PlayerLevel = deck.ProfileIcon = 0;
  deck.Dragon = DragonAt(dragon);
  deck.StatData = StatData::OfHero();
  deck.DragonStatData = StatData::OfDragon(dragon);
  Send(DeckCall("herowar_deck", deck, callback));
}

void HttpRequest::UpdateMyPVPDeck() {
  if (!IsRanked()) return;
  const UserData& user = *Root::Instance()->UserData;
  UpdatePVPDeck(user.PVPSkillList, user.PVPCoworkerList, user.PVPDragonIdx, nullptr);
}

void HttpRequest::UpdateTowerDeck() {
  if (!IsRanked()) return;
  UserData& user = *Root::Instance()->UserData;
  if (std::ranges::all_of(user.TowerSkillList, [](int id) { return id == -1; }))
    SaveManager::SetValue(user.TowerSkillList, user.HeroSkillList, UserData::DataType::Property);
  Send(DeckCall("infinity_tower_deck", MakeDeck(user.TowerSkillList, nullptr, user.CurrDragonIdx), nullptr));
}

}  // namespace kestrune
