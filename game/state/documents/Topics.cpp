#include "game/state/documents/Topics.h"

#include "game/data/GameData.h"
#include "game/data/RewardKey.h"
#include "game/data/records/ClassCostumeData.h"
#include "game/data/records/HeroClassData.h"
#include "game/state/documents/JsonForms.h"

namespace kestrune {
namespace {

using DataType = UserData::DataType;

void ReadTopic(UserData& state, DataType dataType, const Json& document) {
  switch (dataType) {
#define TOPIC(Name, Table, Writer, Reader) \
  case DataType::Name: return Reader(state, document);
    TOPICS(TOPIC)
#undef TOPIC
  }
}

void GrantCostumesOfEarlierClasses(UserData& state) {
  const auto* heroClass = state.Tables.Rows<HeroClassData>().Find(int(state.HeroClass));
  if (!heroClass) return;
  for (const int earlier : heroClass->PrevClassList) {
    const auto* suit = state.Tables.Rows<ClassCostumeData>().Find(earlier);
    if (!suit) continue;
    for (const int id : {suit->Weapon, suit->Shield, suit->Head, suit->Neck, suit->Armor, suit->Face, suit->Hair}) {
      if (DragonSwordOf(id) >= 0 || std::ranges::count(state.CustomizeItems, id)) continue;
      state.CustomizeItems.push_back(id);
      state.MarkRepaired(DataType::Customize);
    }
  }
}

template <class Card>
void TakeOutOfDecks(const std::map<int, Card>& cards, std::initializer_list<std::vector<int>*> decks) {
  for (std::vector<int>* deck : decks) std::ranges::replace_if(*deck, [&](int id) { return cards.contains(id); }, -1);
}

}  // namespace

std::string_view UserData::GetSaveTable(DataType dataType) {
  switch (dataType) {
#define TOPIC(Name, Table, Writer, Reader) \
  case DataType::Name: return Table;
    TOPICS(TOPIC)
#undef TOPIC
  }
  return "";
}

std::string UserData::GetSaveData(DataType dataType) {
  JsonWriter json;
  switch (dataType) {
#define TOPIC(Name, Table, Writer, Reader) \
  case DataType::Name: Writer(*this, json); return std::move(json.Text());
    TOPICS(TOPIC)
#undef TOPIC
  }
  return "null";
}

void UserData::SetSaveData(DataType dataType, const Json& document) {
  try {
    const Unquoted content(document);
    if (!content->IsNull()) ReadTopic(*this, dataType, *content);
  } catch (const DocumentError& error) {
    if (dataType != DataType::ContentInit) throw DocumentError(std::string(NameOf(dataType)) + ": " + error.what());
    // Notice dots are not worth keeping a player out.
    CustomNewDic.clear();
    ContNewDic.clear();
  }
}

void ReconcileTopics(UserData& state) {
  GrantCostumesOfEarlierClasses(state);
  TakeOutOfDecks(state.Unknown.Coworkers,
                 {&state.CoworkerList, &state.PVPCoworkerList, &state.GuildCoworkerList, &state.GuildBossCoworkerList});
  TakeOutOfDecks(state.Unknown.HeroSkills,
                 {&state.HeroSkillList, &state.PVPSkillList, &state.GuildSkillList, &state.GuildBossSkillList,
                  &state.WorldBossSkillList, &state.TowerSkillList});
}

}  // namespace kestrune
