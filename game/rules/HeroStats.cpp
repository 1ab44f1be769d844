/*
 * Computes the hero's stats and the combat power from the save and the game tables. Small helpers
 * each add up one source, such as slots, worn pieces or temple cards; the Root getters wrap them,
 * and the GetHero methods join them into flat sums and percentages. GetAllCombatPower weighs those
 * results and adds the present dragon's. The getters compute afresh on every call and change
 * nothing; only UpdatePlayerStat writes, storing a whole-number copy in the save, so it has to run
 * after a change for that copy to follow.
 */
#include <algorithm>
#include <iterator>

#include "engine/base/Numbers.h"
#include "game/app/Root.h"
#include "game/data/DragonSwordData.h"
#include "game/data/GameData.h"
#include "game/data/TransformationData.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/CoworkerData.h"
#include "game/data/records/CustomizeData.h"
#include "game/data/records/DragonRelicData.h"
#include "game/data/records/DragonSwordRuneData.h"
#include "game/data/records/DragonSwordStatData.h"
#include "game/data/records/DragonTrainingData.h"
#include "game/data/records/EquipmentSlotInfoData.h"
#include "game/data/records/FusionRuneData.h"
#include "game/data/records/HeroSkillData.h"
#include "game/data/records/JewelData.h"
#include "game/data/records/LabData.h"
#include "game/data/records/PromotionData.h"
#include "game/data/records/SwordTrainingData.h"
#include "game/data/records/TempleBuffData.h"
#include "game/data/records/TrainingData.h"
#include "game/rules/ArenaBonus.h"
#include "game/rules/DragonGrowth.h"
#include "game/state/SaveManager.h"
#include "game/state/UserData.h"

// The server and other players compare these numbers, so sums keep their order and their precision: bonuses in float,
// the hero's own values in double. A row that the tables lack adds nothing.

namespace kestrune {

namespace {

// The places of the trained stats, and of the bonuses that costumes and the dragon sword give.
enum Main { ATK, HP, DEF };

// Gives null for an id without a row, so callers test the result before they use it.
template <class Row>
const Row* Find(const Root& root, int id) {
  return root.GameData->TableDataDic<Row>().Find(id);
}

const CharacterData& RowOr(const CharacterData* row) {
  static const CharacterData none;
  return row ? *row : none;
}
// Row 0 is the hero. The dragons' rows lie in the same table, under the key that their
// transformation names.
const CharacterData& Hero(const Root& root) {
  return RowOr(Find<CharacterData>(root, 0));
}

// Turns a percentage into a multiplier: 25 becomes 1.25, and 0 leaves a value as it is.
float Factor(float percent) {
  return 1 + percent * 0.01f;
}

// The first level of a slot adds nothing: a SlotStatMOD of 3 gives 12 at level 5.
float SlotLevels(const Root& root, StatType stat) {
  float sum = 0;
  for (const EquipmentSlotData& slot : root.UserData->EquipmentSlotDatas)
    if (const auto* row = Find<EquipmentSlotInfoData>(root, slot.ID); row && row->StatType == stat)
      sum += row->SlotStatMOD * float(slot.LV - 1);
  return sum;
}

double WornEquipment(const Root& root, double Equipment::* stat) {
  double sum = 0;
  const auto& owned = root.UserData->InvenEquipmentDic;
  // The list holds the pieces' own IDs, not their EIDs. A negative entry is an empty place, and an
  // ID that is no longer owned adds nothing.
  for (const int id : root.UserData->EquippedList) {
    if (id < 0) continue;
    const auto worn = std::ranges::find(owned, id, [](const Held<Equipment>& piece) { return piece->ID; });
    if (worn != owned.end()) sum += (**worn).*stat;
  }
  return sum;
}

// Cards of one kind, each of them as strong as its grade.
float TempleCards(const Root& root, int kind, double TempleBuffData::* column) {
  const std::vector<int>& cards = root.UserData->TempleCard;
  const std::vector<int>& grades = root.UserData->TempleCardGrade;
  float sum = 0;
  // The two lists belong together by index. If one is shorter, cards without a grade, or grades
  // without a card, are left out.
  for (std::size_t i = 0; i < std::min(cards.size(), grades.size()); ++i) {
    if (cards[i] != kind) continue;
    // The grade is the row's id; the kind only decided which cards count and which column is read.
    if (const auto* row = Find<TempleBuffData>(root, grades[i])) sum += float(row->*column);
  }
  return sum;
}

// Each level adds `perLevel`, and every `perLevel` levels add as much again.
std::int64_t SteppedBonus(std::int64_t levels, int perLevel) {
  // The integer division must come first, as it drops the unfinished step: 25 levels at 10 each
  // give 250, plus 25 / 10 * 10 = 20, so 270. The test for 0 keeps the division from failing.
  return perLevel == 0 ? 0 : perLevel * levels + levels / perLevel * perLevel;
}

float DragonLevelBonus(const Root& root) {
  // Until the tutorial has reached the transformation, the dragon's level does not count. This
  // relies on the tutorial steps being declared in the order of play.
  if (root.UserData->Tutorial < Tutorial::Transform) return 0;
  return float(SteppedBonus(root.UserData->DragonLevel - 1L, 10));
}

float DragonSwordBonus(const Root& root, Main stat) {
  if (root.UserData->Tutorial < Tutorial::DragonSword) return 0;
  const int levels = root.UserData->DragonSwordLevel - 1;
  // The place in Main serves as the row's id here and as the index into the base values below, so
  // the order of that enum must not change.
  if (const auto* row = Find<DragonSwordStatData>(root, stat))
    return float(row->BonusAt(root.UserData->DragonSwordLevel));
  // Used when the table has no row for the stat. At sword level 13 the 12 levels above the first
  // give 120 + 10, so attack gets 280, HP 180 and defence 140.
  constexpr int base[] = {150, 50, 10};
  return float(base[stat] + SteppedBonus(levels, 10));
}

int RankBonus(const Root& root, int PromotionData::* column) {
  const auto* row = Find<PromotionData>(root, root.UserData->Promotion);
  return row ? row->*column : 0;
}

// An empty place holds -1. Ids above 9999 may stand in the same list but are not counted as sword
// runes.
bool IsSwordRune(int id) {
  return id != -1 && id <= 9999;
}

}  // namespace

// --- What raises the stats

float Root::GetTrainedStat(int idx) const {
  const auto rows = GameData->TableDataDic<TrainingData>();
  float sum = 0;
  // Training levels already passed count in full, by their MaxLevel; only the present one counts
  // by the points put into it. With 2 per point and 10 points in levels 1 and 2, then 4 points at
  // 3 each in level 3, the sum is 20 + 20 + 12 = 52.
  for (int level = 1; level < UserData->TrainingLevel; ++level)
    if (const TrainingData* row = rows.Find(level)) sum += row->StatMods[idx] * float(row->MaxLevel);
  const TrainingData* present = rows.Find(UserData->TrainingLevel);
  // The index must be 0, 1 or 2 as in Main. at() throws when the save's list is too short, but
  // StatMods is read before any such check.
  return present ? sum + present->StatMods[idx] * float(UserData->TrainingStat.at(idx)) : sum;
}

float Root::GetTrainedDragonStat(DragonTrainingStat stat, int dragon) const {
  // -1 asks for the present dragon. There may be none, so the index is checked only after this
  // step.
  if (dragon == -1) dragon = UserData->CurrDragonIdx;
  if (dragon < 0 || dragon >= int(UserData->DragonList.size())) return 0;
  return DragonGrowth::Trained(UserData->DragonList[dragon], stat);
}

// The result is a percentage for most stats, but GetAllCombatPower adds it as plain points for CRI
// and CRIDMG.
float Root::GetDragonStatPercentFromRelic(RelicType type) const {
  return DragonGrowth::FromRelics(UserData->DragonRelicList, UserData->DragonRelicDic, type);
}

float Root::GetLabBonusStat(LabStat stat) const {
  float sum = 0;
  // Goes through the table rather than the save, because the stat of a lab stands only in its row.
  // Several labs may raise the same stat, and each counts with its full level, unlike the
  // equipment slots.
  for (const LabData& row : GameData->TableDataDic<LabData>()) {
    if (row.LabStat != stat) continue;
    if (const auto lab = UserData->LabDic.find(row.ID); lab != UserData->LabDic.end())
      sum += row.StatMOD * float(lab->second.LV);
  }
  return sum;
}

float Root::GetEquippedCoworkerBonusPercent(StatType stat) const {
  float sum = 0;
  for (const int id : UserData->CoworkerList) {
    if (id == -1) continue;
    // An equipped coworker gives a fixed value whatever its level; the level counts in
    // GetCoworkerHeroStatPercent.
    if (const auto* row = Find<CoworkerData>(*this, id); row && row->StatType == stat) sum += row->StatValue;
  }
  return sum;
}

// A jewel is stronger in a slot of its own stat, and weaker in all others.
float Root::GetJewelBonusPercent(StatType stat) const {
  float sum = 0;
  for (const EquipmentSlotData& slot : UserData->EquipmentSlotDatas) {
    const auto* row = Find<EquipmentSlotInfoData>(*this, slot.ID);
    // Without its row a slot has no stat to compare with, so its jewels add nothing.
    if (!row) continue;
    // With a bonus of 0.2, a jewel of 10 percent counts as 12 in a slot of its own stat and as 8
    // in another.
    const float bonus = row->BonusJewelStat / 100;
    for (const int id : slot.Jewels) {
      if (id == -1) continue;
      if (const auto* jewel = Find<JewelData>(*this, id); jewel && jewel->StatType == stat)
        sum += jewel->StatPercent * (row->StatType == stat ? 1 + bonus : 1 - bonus);
    }
  }
  return sum;
}

// The number is the kind as it stands in the saved card list, here and in the getters below. It
// has to match the column: a changed number would give cards that players already hold another
// effect.
float Root::GetTempleBonusAtkStat() const {
  return TempleCards(*this, 0, &TempleBuffData::Atk);
}
float Root::GetTempleBonusHPStat() const {
  return TempleCards(*this, 1, &TempleBuffData::HP);
}
float Root::GetTempleBonusDEFStat() const {
  return TempleCards(*this, 2, &TempleBuffData::DEF);
}
float Root::GetTempleBonusCriStat() const {
  return TempleCards(*this, 3, &TempleBuffData::Cri);
}
float Root::GetTempleBonusCriDmgStat() const {
  return TempleCards(*this, 4, &TempleBuffData::CriDmg);
}
float Root::GetTempleBonusSkillDmgStat() const {
  return TempleCards(*this, 5, &TempleBuffData::SkillDmg);
}
float Root::GetTempleBonusCoworkerDmgStat() const {
  return TempleCards(*this, 6, &TempleBuffData::CoworkerDmg);
}
float Root::GetTempleBonusGoldStat() const {
  return TempleCards(*this, 7, &TempleBuffData::Gold);
}
float Root::GetTempleBonusSpeedStat() const {
  return TempleCards(*this, 8, &TempleBuffData::MoveSpeed);
}
float Root::GetTempleBonusAccuracyStat() const {
  return TempleCards(*this, 9, &TempleBuffData::Accuracy);
}
float Root::GetTempleBonusAvoidanceStat() const {
  return TempleCards(*this, 10, &TempleBuffData::Avoidance);
}

// Attack, HP and defence all get the same amount from the dragon's level, whereas the sword's
// bonus differs by stat.
float Root::GetBonusDamageByDragonLevel() const {
  return DragonLevelBonus(*this);
}
float Root::GetBonusHPByDragonLevel() const {
  return DragonLevelBonus(*this);
}
float Root::GetBonusDEFByDragonLevel() const {
  return DragonLevelBonus(*this);
}
float Root::GetBonusDamageByDragonSword() const {
  return DragonSwordBonus(*this, ATK);
}
float Root::GetBonusHPByDragonSword() const {
  return DragonSwordBonus(*this, HP);
}
float Root::GetBonusDEFByDragonSword() const {
  return DragonSwordBonus(*this, DEF);
}

// The result is a percentage that joins the others in Factor. Any index other than ATK and HP
// reads the defence column.
float Root::GetCustomizeBonus(int idx) const {
  float sum = 0;
  for (const int id : UserData->CustomizeItems)
    if (const auto* row = Find<CustomizeData>(*this, id))
      sum += idx == ATK ? row->BonusATK : idx == HP ? row->BonusHP : row->BonusDEF;
  return sum;
}

float Root::GetCoworkerHeroStatPercent() const {
  float sum = 0;
  // Counts each coworker in the dictionary, equipped or not. A HeroBonusStat of 5 with a
  // HeroBonusStatMOD of 0.5 gives 10 at level 10.
  for (const auto& [id, card] : UserData->CoworkerDic)
    if (const auto* row = Find<CoworkerData>(*this, id))
      sum += row->HeroBonusStat + row->HeroBonusStatMOD * float(card.LV);
  return sum;
}
float Root::GetSkillHeroStatPercent() const {
  float sum = 0;
  for (const auto& [id, card] : UserData->HeroSkillDic)
    if (const auto* row = Find<HeroSkillData>(*this, id))
      sum += row->HeroBonusStat + row->HeroBonusStatMOD * float(card.LV);
  return sum;
}
float Root::GetRelicHeroStatPercent() const {
  float sum = 0;
  // Relics need not be equipped either, so a relic that AddDragonRelicCard has just added counts
  // at once.
  for (const auto& [id, relic] : UserData->DragonRelicDic)
    if (const auto* row = Find<DragonRelicData>(*this, id))
      sum += row->PassiveStat + row->PassiveStatMOD * float(relic.LV);
  return sum;
}
// Sword runes count while they are equipped, fusion runes always.
float Root::GetSwordRuneHeroStatPercent() const {
  float sum = 0;
  for (const int id : UserData->DragonSwordRuneList) {
    if (!IsSwordRune(id)) continue;
    if (const auto* row = Find<DragonSwordRuneData>(*this, id)) sum += row->PassiveStat;
  }
  for (const FusionRune& rune : UserData->FusionRunes) {
    // A fusion rune may be listed at level 0 or below; it gives nothing until it has a level.
    if (rune.LV <= 0) continue;
    if (const auto* row = Find<FusionRuneData>(*this, rune.ID)) sum += row->PassiveAt(rune.LV);
  }
  return sum;
}
// This one percentage goes into attack, HP and defence alike, so a new source added here raises
// all three and the combat power with them.
float Root::GetAllBonusStatPercent() const {
  return GetCoworkerHeroStatPercent() + GetSkillHeroStatPercent() + GetRelicHeroStatPercent() +
         GetSwordRuneHeroStatPercent();
}

float Root::GetHeroPVPStat(StatType stat) const {
  float sum = 0;
  for (const FusionRune& rune : UserData->FusionRunes) {
    if (rune.LV <= 0) continue;
    const auto* row = Find<FusionRuneData>(*this, rune.ID);
    if (!row) continue;
    // One fusion rune can carry several stats. The place of the type is also the place of its
    // value, which is why StatAt gets i.
    for (int i = 0; i < row->FusionRuneType.size(); ++i)
      if (row->FusionRuneType[i] == stat) sum += row->StatAt(i, rune.LV);
  }
  for (const int id : UserData->DragonSwordRuneList) {
    if (!IsSwordRune(id)) continue;
    if (const auto* row = Find<DragonSwordRuneData>(*this, id); row && row->StatType == stat) sum += row->StatValue;
  }
  // Only these two stats are trained with the sword. The number is the place in both
  // DragonSwordStat and the row's Stats; all other stats end here with the runes alone.
  const int trained = stat == StatType::PEVASION ? 0 : stat == StatType::PCRIDMG ? 1 : -1;
  if (trained < 0) return sum;
  const int level = UserData->DragonSwordLevel;
  // The present level counts only once its stat has been trained. At sword level 5 rows 1 to 4 are
  // added, and row 5 as well when the saved value is at least 1.
  const int reached = UserData->DragonSwordStat.at(trained) >= 1 ? level : level - 1;
  for (int i = 1; i <= reached; ++i)
    if (const auto* row = Find<SwordTrainingData>(*this, i)) sum += row->Stats[trained];
  return sum;
}

// --- The stats

double Root::GetHeroAtk() const {
  const CharacterData& hero = Hero(*this);
  // Attack grows from the second player level on, while HP and defence below already add their
  // growth once at level 1.
  const double base = hero.ATK + hero.ATKMOD * (UserData->PlayerLevel - 1) + WornEquipment(*this, &Equipment::ATKStat) +
                      SlotLevels(*this, StatType::ATK) + GetTrainedStat(ATK) + GetBonusDamageByDragonLevel() +
                      GetBonusDamageByDragonSword() + RankBonus(*this, &PromotionData::ATKBonus);
  // All percentages are added before they multiply: 20 and 30 on a base of 1000 give 1500, not
  // 1560. The brackets matter, since float sums grouped in another way can differ in the last
  // digits.
  return base * Factor((GetLabBonusStat(LabStat::ATK) + GetTempleBonusAtkStat() + GetJewelBonusPercent(StatType::ATK)) +
                       (GetAllBonusStatPercent() + GetEquippedCoworkerBonusPercent(StatType::ATK) +
                        GetCustomizeBonus(ATK) + ArenaBonus::Now(StatType::PATK)));
}

double Root::GetHeroHP() const {
  const CharacterData& hero = Hero(*this);
  const double base = hero.HP + hero.HPMOD * UserData->PlayerLevel + WornEquipment(*this, &Equipment::HPStat) +
                      SlotLevels(*this, StatType::HP) + GetTrainedStat(HP) + GetBonusHPByDragonLevel() +
                      GetBonusHPByDragonSword() + RankBonus(*this, &PromotionData::HPBonus);
  // The arena bonus is asked for under the PVP name of the stat, PHP here, while the jewels and
  // coworkers use the plain HP.
  return base * Factor((GetLabBonusStat(LabStat::HP) + GetTempleBonusHPStat() + GetJewelBonusPercent(StatType::HP)) +
                       (GetAllBonusStatPercent() + GetEquippedCoworkerBonusPercent(StatType::HP) +
                        GetCustomizeBonus(HP) + ArenaBonus::Now(StatType::PHP)));
}

double Root::GetHeroDEF() const {
  const CharacterData& hero = Hero(*this);
  const double base = hero.DEF + hero.DEFMOD * UserData->PlayerLevel + WornEquipment(*this, &Equipment::DEFStat) +
                      SlotLevels(*this, StatType::DEF) + GetTrainedStat(DEF) + GetBonusDEFByDragonLevel() +
                      GetBonusDEFByDragonSword() + RankBonus(*this, &PromotionData::DEFBonus);
  return base * Factor((GetLabBonusStat(LabStat::DEF) + GetTempleBonusDEFStat() + GetJewelBonusPercent(StatType::DEF)) +
                       (GetAllBonusStatPercent() + GetEquippedCoworkerBonusPercent(StatType::DEF) +
                        GetCustomizeBonus(DEF) + ArenaBonus::Now(StatType::PDEF)));
}

double Root::GetHeroCRI() const {
  const CharacterData& hero = Hero(*this);
  // Critical chance is a sum of points. Jewels are added like the rest here, and no Factor is
  // applied.
  return (hero.CRI + hero.CRIMOD * float(UserData->PlayerLevel)) + SlotLevels(*this, StatType::CRI) +
         (GetTempleBonusCriStat() + GetLabBonusStat(LabStat::CRI) + GetJewelBonusPercent(StatType::CRI) +
          GetEquippedCoworkerBonusPercent(StatType::CRI)) +
         ArenaBonus::Now(StatType::CRI);
}

double Root::GetHeroCriDmg() const {
  // No character row takes part, so without any bonus the result is DefaultCriDmg.
  return (GetTempleBonusCriDmgStat() + GetLabBonusStat(LabStat::CRIDMG) +
          GetEquippedCoworkerBonusPercent(StatType::CRIDMG)) +
         SlotLevels(*this, StatType::CRIDMG) + GetJewelBonusPercent(StatType::CRIDMG) +
         ArenaBonus::Now(StatType::CRIDMG) + DefaultCriDmg;
}

double Root::GetHeroAvoidance() const {
  // Jewels multiply the finished sum here: 50 points with 10 percent from jewels give 55. Accuracy
  // works in the same way.
  return (Hero(*this).Avoidance +
          (GetTempleBonusAvoidanceStat() + GetLabBonusStat(LabStat::Evasion) +
           GetEquippedCoworkerBonusPercent(StatType::EVASION)) +
          SlotLevels(*this, StatType::EVASION)) *
         Factor(GetJewelBonusPercent(StatType::EVASION));
}

double Root::GetHeroAccuracy() const {
  return (Hero(*this).Accuracy +
          (GetTempleBonusAccuracyStat() + GetLabBonusStat(LabStat::Accuracy) +
           GetEquippedCoworkerBonusPercent(StatType::ACCURACY)) +
          SlotLevels(*this, StatType::ACCURACY)) *
         Factor(GetJewelBonusPercent(StatType::ACCURACY));
}

double Root::GetHeroBonusSkillDmg() const {
  // Starts from nothing, without a base value from the hero and without an arena bonus.
  return (GetTempleBonusSkillDmgStat() + GetLabBonusStat(LabStat::SkillDmg) +
          GetEquippedCoworkerBonusPercent(StatType::SKILLDMG)) +
         SlotLevels(*this, StatType::SKILLDMG) + GetJewelBonusPercent(StatType::SKILLDMG);
}

float Root::GetBonusBossDamagePercent() const {
  const float sum = GetJewelBonusPercent(StatType::BOSSDMG) + GetEquippedCoworkerBonusPercent(StatType::BOSSDMG) +
                    GetLabBonusStat(LabStat::BossDmg) + ArenaBonus::Now(StatType::BOSSDMG) +
                    SlotLevels(*this, StatType::BOSSDMG);
  // -1 means that no sword is equipped. A sword without data is treated the same and leaves the
  // sum as it is.
  const DragonSwordDataContainer* sword =
      UserData->DragonSword == -1 ? nullptr : DragonSwordData->GetData(UserData->DragonSword);
  return sword ? sum + sword->BossDamage : sum;
}

double Root::GetHeroMoveSpeed() const {
  return Hero(*this).MoveSpeed * Factor(GetTempleBonusSpeedStat());
}

// --- Combat power

std::int64_t Root::GetAllCombatPower() const {
  // Kept in variables because each call goes through the tables and the save again, and both
  // values are used several times below.
  const double atk = GetHeroAtk(), hp = GetHeroHP();
  // Attack counts once, HP a quarter and defence twice: 1000, 4000 and 100 give 2200. Chance and
  // critical damage are both percentages, hence the 0.0001: 20 and 200 add 0.4 of the attack.
  double power = atk + hp * 0.25 + 2 * GetHeroDEF() + hp * GetHeroAvoidance() * 0.03 * 0.01 +
                 atk * GetHeroAccuracy() * 0.3 * 0.01 + atk * (GetHeroCRI() * GetHeroCriDmg()) * 0.0001 +
                 atk * GetBonusBossDamagePercent() * 0.1 * 0.01 + atk * GetHeroBonusSkillDmg() * 0.5 * 0.01 +
                 atk * GetHeroMoveSpeed() * 0.05 * 0.01;
  const TransformationDataContainer* companion =
      UserData->CurrDragonIdx < 0 ? nullptr : TransformationData->GetData(UserData->CurrDragonIdx);
  // Without a present dragon, or without data for it, the hero's part is the whole power.
  if (!companion) return ToInt64(power);

  const CharacterData& dragon = RowOr(Find<CharacterData>(*this, companion->CharacterKey));
  // Only levels above the first add growth, for HP and defence too, unlike the hero's own.
  const int above = UserData->DragonLevel - 1;
  const auto trained = [this](DragonTrainingStat stat) { return GetTrainedDragonStat(stat, -1); };
  const auto relics = [this](RelicType type) { return GetDragonStatPercentFromRelic(type); };
  const double dragonAtk =
      (dragon.ATK + dragon.ATKMOD * above + trained(DragonTrainingStat::ATK)) * Factor(relics(RelicType::ATK));
  const double dragonHp =
      (dragon.HP + dragon.HPMOD * above + trained(DragonTrainingStat::HP)) * Factor(relics(RelicType::HP));
  const double dragonDef =
      (dragon.DEF + dragon.DEFMOD * above + trained(DragonTrainingStat::DEF)) * Factor(relics(RelicType::DEF));
  const double evasion = (dragon.Avoidance + trained(DragonTrainingStat::Evasion)) * Factor(relics(RelicType::Evasion));
  const double accuracy =
      (dragon.Accuracy + trained(DragonTrainingStat::Accuracy)) * Factor(relics(RelicType::Accuracy));
  // Relics add points to the chance and to the critical damage below; for the five values above
  // they are a multiplier.
  const double cri =
      dragon.CRI + dragon.CRIMOD * float(above) + trained(DragonTrainingStat::CRI) + relics(RelicType::CRI);
  // The dragon's critical damage starts from a fixed 200 instead of DefaultCriDmg.
  const double criDmg = 200 + relics(RelicType::CRIDMG) + trained(DragonTrainingStat::CRIDMG);

  // The parts are added one by one to the running total. Summing them apart first could round
  // differently and shift the whole number that comes out.
  power += dragonAtk;
  power += dragonHp * 0.25;
  power += 2 * dragonDef;
  power += dragonAtk * (cri * criDmg) * 0.0001;
  power += dragonHp * evasion * 0.03 * 0.01;
  power += dragonAtk * accuracy * 0.3 * 0.01;
  power += dragonAtk * 0.01;
  return ToInt64(power);
}

void Root::UpdatePlayerStat() {
  // The place in this array is the place in the saved list, from attack at 0 to move speed at 17,
  // so a new stat belongs at the end. The power is cast because braces do not allow an integer
  // variable to narrow to double.
  const double stats[] = {GetHeroAtk(),
                          GetHeroHP(),
                          GetHeroDEF(),
                          GetHeroCRI(),
                          GetHeroCriDmg(),
                          GetBonusBossDamagePercent(),
                          GetHeroBonusSkillDmg(),
                          GetHeroAvoidance(),
                          GetHeroAccuracy(),
                          GetHeroPVPStat(StatType::PATK),
                          GetHeroPVPStat(StatType::PHP),
                          GetHeroPVPStat(StatType::PDEF),
                          GetHeroPVPStat(StatType::PCRIDMG),
                          GetHeroPVPStat(StatType::PSKILLDMG),
                          GetHeroPVPStat(StatType::PEVASION),
                          GetHeroPVPStat(StatType::PACCURACY),
                          double(GetAllCombatPower()),
                          GetHeroMoveSpeed()};
  std::vector<double>& shown = UserData->Stat;
  // The list grows when it is too short but never shrinks; entries beyond these stats stay as they
  // were.
  shown.resize(std::max(shown.size(), std::size(stats)));
  // Fractions are lost in the copy, so calculations should use the getters and not this list.
  std::ranges::transform(stats, shown.begin(), [](double stat) { return double(ToInt(stat)); });
  // The list was written directly and not through a SaveManager setter, so the change has to be
  // reported here.
  SaveManager::AddChangedDataType(UserData::DataType::Property);
}

}  // namespace kestrune
