#include "server/seed/Hero.h"

#include <algorithm>
#include <utility>

#include "engine/base/Json.h"
#include "game/data/GameData.h"
#include "game/data/records/ClassCostumeData.h"
#include "game/data/records/CoworkerData.h"
#include "game/data/records/HeroSkillData.h"
#include "game/data/records/ProfileData.h"
#include "game/data/records/PromotionData.h"
#include "game/data/records/StageData.h"
#include "server/DesignData.h"

namespace kestrune {
namespace {

constexpr int dragonKinds = 4, equipmentSlots = 9;

// Different cards for the filled slots; strong heroes have rarer ones.
template <class Card>
std::vector<int> ChooseCards(int slots, double strength, int variety) {
  std::vector<int> owned, chosen(slots, -1);
  for (const Card& card : DesignData().TableDataDic<Card>())
    if (card.Grade <= 7 * strength) owned.push_back(card.ID);
  const int filled = std::min<int>(1 + static_cast<int>((slots - 1) * strength + 0.5), static_cast<int>(owned.size()));
  for (int slot = 0; slot < filled; slot++) chosen[slot] = owned[(variety + slot) % owned.size()];
  return chosen;
}

void WriteNumbers(JsonWriter& json, const std::vector<int>& numbers) {
  json.BeginList();
  for (const int number : numbers) json.Value(number);
  json.EndList();
}

// The profile carries its lists as texts.
std::string ListText(const std::vector<int>& numbers) {
  JsonWriter json;
  WriteNumbers(json, numbers);
  return std::move(json.Text());
}

void WriteCard(JsonWriter& json, int id, int level) {
  json.BeginObject().Member("ID", id).Member("Level", level).Member("ExpVal", 0).Key("ContNew");
  WriteNumbers(json, {0, 0, 0});
  json.EndObject();
}

void WriteDragon(JsonWriter& json, int id) {
  json.BeginObject().Member("ID", id).Member("TrainingLevel", 1).Key("TrainingStat");
  WriteNumbers(json, {0, 0, 0});
  json.Member("IsNewDragon", false).Member("DtrainingTime", "0").EndObject();
}

// What the hero's class begins with.
void WriteCostumes(JsonWriter& json, int heroClass) {
  json.BeginObject();
  if (const auto* costume = DesignData().GetTableDataByID<ClassCostumeData>(heroClass)) {
    json.Member("Weapon", costume->Weapon).Member("Shield", costume->Shield).Member("Head", costume->Head);
    json.Member("Neck", costume->Neck).Member("Armor", costume->Armor).Member("Face", costume->Face);
    json.Member("Hair", costume->Hair);
  }
  json.EndObject();
}

void WriteStats(JsonWriter& json, double attack, double health, double defence) {
  json.BeginObject().Member("MaxAtkPower", attack).Member("EntireHP", health).Member("DEF", defence);
  json.Member("CRI", 5.0).Member("CRIDmg", 150.0).Member("Accuracy", 100.0).Member("Avoidance", 10.0);
  json.Member("MoveSpeed", 5.0).Member("SkillDmg", 20.0).EndObject();
}

}  // namespace

Hero::Hero(std::string givenName, double strength, int variety)
    : nickname(std::move(givenName)),
      level(1 + static_cast<int>(119 * strength)),
      heroClass(strength < 0.05  ? 0
                : strength < 0.3 ? 1
                                 : 2 + variety % 8),
      promotion(static_cast<int>((DesignData().TableDataDic<PromotionData>().size() - 1) * strength)),
      stage(static_cast<int>((DesignData().TableDataDic<StageData>().size() - 1) * strength)),
      section(variety % 10),
      dragon(variety % dragonKinds),
      power(static_cast<int>(900 + 250000 * strength * strength)),
      attack(40 + 60000 * strength * strength),
      health(6500 + 900000 * strength * strength),
      defence(12 + 9000 * strength * strength),
      skills(ChooseCards<HeroSkillData>(5, strength, variety)),
      coworkers(ChooseCards<CoworkerData>(3, strength, variety)) {
  for (const ProfileData& icon : DesignData().TableDataDic<ProfileData>())
    if (icon.UnlockLevel <= level && icon.ID <= variety) profileIcon = icon.ID;
}

std::string Hero::WriteCards(const std::vector<int>& cards) const {
  JsonWriter json;
  json.BeginObject();
  for (const int id : cards) {
    if (id < 0) continue;
    json.Key(std::to_string(id));
    WriteCard(json, id, 1 + level / 10);
  }
  return std::move(json.EndObject().Text());
}

std::string Hero::WriteProfile() const {
  const std::string noSkills = "[-1,-1,-1,-1,-1]", noCoworkers = "[-1,-1,-1]", six = "[-1,-1,-1,-1,-1,-1]";

  std::vector<double> stats = {attack, health, defence, 5, 0, 0, 0, 10, 100, 0, 0, 0, 0, 0, 0, 0, double(power), 5};
  JsonWriter stat, slots, runes, dragons, costume;
  stat.BeginList();
  for (const double value : stats) stat.Value(value);
  slots.BeginList();
  for (int id = 0; id < equipmentSlots; id++) {
    slots.BeginObject().Member("ID", id).Member("Level", 1 + level / 4).Member("Fail", 0).Key("Jewels");
    WriteNumbers(slots, {-1, -1, -1, -1});
    slots.EndObject();
  }
  runes.BeginList();
  for (int id = 10000; id < 10006; id++) runes.BeginObject().Member("ID", id).Member("Level", 0).EndObject();
  dragons.BeginList();
  for (int id = 0; id < dragonKinds; id++) WriteDragon(dragons, id);
  WriteCostumes(costume, heroClass);

  JsonWriter json;
  json.BeginObject().Key("Pimbrook").BeginObject();
  json.Member("PlayerLevel", level).Member("Exp", 0.0).Member("Stat", stat.EndList().Text());
  json.Member("CurrentStage", stage).Member("CurrentSection", section).Member("CurrDragonIdx", dragon);
  json.Member("EquippedList", ListText(std::vector(equipmentSlots, -1)));
  json.Member("CoworkerList", ListText(coworkers)).Member("HeroSkillList", ListText(skills));
  json.Member("DragonRelicList", six).Member("DragonSwordRuneList", six);
  json.Member("PVPSkillList", ListText(skills)).Member("PVPCoworkerList", ListText(coworkers));
  json.Member("PVPDragonIdx", dragon);
  json.Member("GuildSkillList", ListText(skills)).Member("GuildCoworkerList", ListText(coworkers));
  json.Member("GuildDragonIdx", dragon);
  json.Member("GuildBossSkillList", noSkills).Member("GuildBossCoworkerList", noCoworkers);
  json.Member("GuildBossDragonIdx", dragon);
  json.Member("DragonLevel", 1 + level / 2).Member("DragonExp", 0).Member("DragonSwordLevel", 1 + level / 5);
  json.Member("DragonSword", -1).Member("HeroClass", heroClass).Member("TrainingLevel", 1 + level / 5);
  json.Key("TrainingStat");
  WriteNumbers(json, {0, 0, 0});
  json.Member("Promotion", promotion).Member("HasEventDragon", "[]");
  json.Member("EquipmentSlotDatas", slots.EndList().Text()).Member("FusionRunes", runes.EndList().Text());
  json.Member("Equipments", "[]").Member("EquippedCoworker", WriteCards(coworkers));
  json.Member("EquippedHeroSkill", WriteCards(skills)).Member("EquippedDragonRelics", "{}");
  json.Member("Dragons", dragons.EndList().Text()).Member("CostumeDic", costume.Text());
  json.Member("WorldBossSkillList", noSkills).Member("WorldBossDragonList", "[-1,-1,-1,-1]");
  json.Member("TowerSkillList", noSkills)
      .Member("ProfileIcon", std::to_string(profileIcon))
      .Member("Nickname", nickname);
  json.Member("MembershipStar", 0).EndObject();
  return std::move(json.EndObject().Text());
}

std::string Hero::WriteDeck(std::string_view deckName) const {
  const bool tower = deckName == "infinity_tower_deck", arena = deckName == "herowar_deck",
             worldBoss = deckName.starts_with("worldboss");
  const auto writeTeam = [this](JsonWriter& json, const std::vector<int>& cards) {
    json.BeginList();
    for (const int id : cards) id < 0 ? void(json.Null()) : WriteCard(json, id, 1 + level / 10);
    json.EndList();
  };
  JsonWriter json;
  json.BeginObject().Key("SkillList");
  writeTeam(json, skills);
  json.Key("CoworkerList");
  tower ? void(json.Null()) : writeTeam(json, coworkers);
  json.Member("DragonIdx", dragon).Key("CustomizeDic");
  WriteCostumes(json, heroClass);
  json.Member("CombatPower", power).Member("HeroClass", heroClass);
  json.Member("PlayerLevel", arena ? 0 : level).Member("ProfileIcon", arena ? 0 : profileIcon);
  if (arena) {
    json.Key("Dragon");
    WriteDragon(json, dragon);
    json.Key("StatData");
    WriteStats(json, attack, health, defence);
    json.Key("DragonStatData");
    WriteStats(json, attack / 2, health / 2, defence / 2);
  }
  if (worldBoss) {
    json.Key("WorldBossDragonIdx");
    WriteNumbers(json, {0, -1, -1, -1});
    json.Key("WorldBossDragons").BeginList();
    WriteDragon(json, dragon);
    json.Null().Null().Null().EndList();
  }
  return std::move(json.EndObject().Text());
}

}  // namespace kestrune
