#include "game/net/requests/ForeignData.h"

#include <algorithm>
#include <cmath>

#include "game/app/Root.h"
#include "game/data/DragonSwordData.h"
#include "game/data/GameData.h"
#include "game/data/TransformationData.h"
#include "game/data/records/CoworkerData.h"
#include "game/data/records/DragonSwordRuneData.h"
#include "game/data/records/FusionRuneData.h"
#include "game/data/records/HeroSkillData.h"
#include "game/data/records/ProfileData.h"
#include "game/data/records/PromotionData.h"
#include "game/state/StateTables.h"

namespace kestrune {

namespace ForeignData {
namespace {

// In bytes, the most that the hero's first window takes.
constexpr std::size_t LongestName = 64;
constexpr int HighestLevel = 99999;
constexpr double HighestStat = 1e15;
constexpr float HighestPercent = 1e6f, HighestSpeed = 30;

template <class Row>
bool HasRow(int id) {
  return Root::Instance()->GameData->GetTableDataByID<Row>(id);
}

template <class Row, class Record>
TeamSlots<Record> Cards(TeamSlots<Record> slots, std::size_t count) {
  if (slots.size() > count) slots.resize(count);
  for (std::optional<Record>& card : slots) {
    if (card && !HasRow<Row>(card->ID)) card.reset();
    if (!card) continue;
    card->Level = Level(card->Level);
    card->InitInfo();
  }
  return slots;
}

template <class Number>
void Limit(Number& value, Number otherwise, std::type_identity_t<Number> lowest, Number highest) {
  value = std::isfinite(value) ? std::clamp(value, lowest, highest) : otherwise;
}

}  // namespace

std::string Name(std::string_view name) {
  std::size_t length = std::min(name.size(), LongestName);
  while (length > 0 && length < name.size() && (name[length] & 0xC0) == 0x80) --length;
  std::string plain(name.substr(0, length));
  std::erase_if(plain, [](unsigned char letter) { return letter < ' ' || letter == '<' || letter == '>'; });
  return plain;
}

int Level(int level) {
  return std::clamp(level, 0, HighestLevel);
}

int ProfileIcon(int icon) {
  return HasRow<ProfileData>(icon) ? icon : 0;
}

int Promotion(int promotion) {
  return HasRow<PromotionData>(promotion) ? promotion : 0;
}

int DragonIdx(int dragon) {
  return std::size_t(dragon) < Root::Instance()->TransformationData->DataList.size() ? dragon : -1;
}

int Sword(int sword) {
  return std::size_t(sword) < Root::Instance()->DragonSwordData->DataList.size() ? sword : -1;
}

TeamSlots<HeroSkill> Skills(TeamSlots<HeroSkill> skills) {
  return Cards<HeroSkillData>(std::move(skills), SkillSlots);
}

TeamSlots<Coworker> Coworkers(TeamSlots<Coworker> coworkers) {
  return Cards<CoworkerData>(std::move(coworkers), CoworkerSlots);
}

TeamSlots<Dragon> Dragons(TeamSlots<Dragon> dragons) {
  if (dragons.size() > DragonSlots) dragons.resize(DragonSlots);
  for (std::optional<Dragon>& dragon : dragons) {
    if (dragon && DragonIdx(dragon->ID) < 0) dragon.reset();
    if (!dragon) continue;
    dragon->TrainingLevel = std::max(dragon->TrainingLevel, 1);
    dragon->InitInfo(StateTables::OfRoot());
  }
  return dragons;
}

std::vector<FusionRune> FusionRunes(std::vector<FusionRune> runes) {
  std::vector<FusionRune> known;
  for (FusionRune& rune : runes) {
    if (!HasRow<FusionRuneData>(rune.ID) || std::ranges::count(known, rune.ID, &FusionRune::ID)) continue;
    rune.Level = Level(rune.Level);
    rune.InitInfo(StateTables::OfRoot());
    known.push_back(rune);
  }
  return known;
}

std::vector<int> Runes(std::vector<int> runes) {
  runes.resize(RuneSlots, -1);
  for (int& id : runes)
    if (!HasRow<DragonSwordRuneData>(id) && !HasRow<FusionRuneData>(id)) id = -1;
  return runes;
}

StatData Stats(StatData stats) {
  const StatData usual;
  Limit(stats.MaxAtkPower, usual.MaxAtkPower, 0, HighestStat);
  Limit(stats.EntireHP, usual.EntireHP, 1, HighestStat);
  Limit(stats.DEF, usual.DEF, 0, HighestStat);
  for (const auto stat :
       {&StatData::CRI, &StatData::CRIDmg, &StatData::Accuracy, &StatData::Avoidance, &StatData::SkillDmg})
    Limit(stats.*stat, usual.*stat, 0, HighestPercent);
  Limit(stats.MoveSpeed, usual.MoveSpeed, 0, HighestSpeed);
  return stats;
}

}  // namespace ForeignData

}  // namespace kestrune
