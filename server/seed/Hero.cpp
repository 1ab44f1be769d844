/*
 * Builds the state of a hero who looks as if he had played up to a given progress, without
 * playing. Progress counts sections; levels, lessons, gear, cards and stores are derived from it
 * by formulas and random draws, and variety steers the class path and the costume. Levels comes
 * first and Lessons second, because the later steps ask for the levels and, through Knows, for the
 * last lesson reached. Everything is written into the UserData of the given Root, partly through
 * Root's own methods.
 */
#include "server/seed/Hero.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Random.h"
#include "game/app/Root.h"
#include "game/data/ContentOpenLevel.h"
#include "game/data/DragonSwordData.h"
#include "game/data/GameData.h"
#include "game/data/TransformationData.h"
#include "game/data/records/CoworkerData.h"
#include "game/data/records/CustomizeData.h"
#include "game/data/records/DragonRelicData.h"
#include "game/data/records/DragonSwordRuneData.h"
#include "game/data/records/EquipmentData.h"
#include "game/data/records/EquipmentSlotInfoData.h"
#include "game/data/records/HeroSkillData.h"
#include "game/data/records/JewelData.h"
#include "game/data/records/LabData.h"
#include "game/data/records/ProfileData.h"
#include "game/data/records/PromotionData.h"
#include "game/data/records/QuestData.h"
#include "game/data/records/StageData.h"
#include "game/data/records/TowerStageData.h"
#include "game/data/records/TutorialQuestData.h"
#include "game/growth/cards/CardCollection.h"
#include "game/growth/hero/HeroClasses.h"
#include "game/growth/hero/PromotionInfo.h"
#include "game/growth/runes/RuneRules.h"
#include "game/rules/Dungeon.h"
#include "game/state/UserData.h"

namespace kestrune {
namespace {

// Holds references to the Root and its UserData, so it must not outlive them. Each public method
// fills one area and is meant to run once: another run would, for example, add cards again.
class Growth {
 public:
  Growth(Root& root, int progress, int variety)
      : root(root), user(*root.UserData), progress(progress), variety(variety) {}

  // Levels rise at the pace that `./month` measures.
  void Levels() {
    // Who has come to the last section goes on growing there.
    user.MaxStage = std::min(progress, 10 * int(Rows<StageData>().size()) - 1);
    // A stage has ten sections: 237 is section 7 of stage 23, both counted from 0.
    user.CurrentStage = user.MaxStage / 10;
    user.CurrentSection = user.MaxStage % 10;
    // With exponents below 1 the levels rise ever more slowly: at progress 100 this is 1 + int(2.3
    // * 25.1) = 58.
    user.PlayerLevel = LevelLike(2.3, 0.7);
    user.BoxLevel = LevelLike(0.55, 0.7);
    user.TrainingLevel = LevelLike(0.2, 0.87);
    for (int& points : user.TrainingStat) points = Random::Between(2, 10);
    user.DragonLevel = LevelLike(0.6, 0.83);
    // The 10 taken off delays the start: the level stays at 1 up to progress 31 and first reaches
    // 2 at 32.
    user.DragonSwordLevel = std::max(1, LevelLike(1.25, 0.63) - 10);
    user.SkillGachaLevel = user.CoworkerGachaLevel = user.RelicGachaLevel = LevelLike(1.05, 0.33);
    user.KillCount = 20 * progress;
    // Each rank reached overwrites the one before, so the rows must rise in their condition.
    for (const PromotionData& rank : Rows<PromotionData>())
      if (rank.ConditionDest[2] <= progress) user.Promotion = rank.ID + 1;
  }

  void Lessons() {
    user.BaseCustomSet = true;
    user.Tutorial = Tutorial::FirstFightDone;
    for (const TutorialQuestData& row : Rows<TutorialQuestData>()) {
      // Rows open either by stage or by player level. An unmet row is skipped, not taken as the
      // end, since the two kinds may be mixed.
      if (row.IsStageTutorial() ? row.Stage > progress : row.PlayerLevel > user.PlayerLevel) continue;
      // The highest lesson counts, whatever the order of the rows; Knows compares with it from
      // here on.
      user.Tutorial = std::max(user.Tutorial, row.Tutorial);
      user.TutorialQuestDic.at(row.ID).GetReward = true;
    }
    for (int index = 0; index < Dungeon::Count; ++index)
      user.DungeonLevel.at(index) = LevelSince(Dungeon(index).UnlockStep(), Random::Between(5.0, 6.0));
    for (const QuestData& row : Rows<QuestData>()) {
      // Unlike the lessons, quests are a chain: the first one out of reach ends the search, and
      // the last one passed is the current quest.
      if (row.ActivateStage > progress || row.ActivateLevel > user.PlayerLevel) break;
      user.QuestID = row.ID;
      user.QuestType = row.QuestType;
    }
  }

  void Dragons() {
    for (const auto& dragon : root.TransformationData->DataList) {
      // Rows with a special index are not given, nor those that the dragon level has not unlocked.
      if (dragon.SpecialDragonIdx >= 0 || dragon.UnlockLevel > user.DragonLevel) continue;
      Dragon& owned = user.DragonList.at(dragon.DragonIdx);
      owned.IsNewDragon = false;
      owned.DragonTrainingLevel = LevelAfter(25);
      // Overwritten by each dragon in turn, so the last unlocked row ends up as the current one.
      user.CurrDragonIdx = dragon.DragonIdx;
      // The list may be shorter than the number of dragons, so the index is checked before
      // writing.
      if (dragon.DragonIdx < int(user.WorldBossDragonList.size()))
        user.WorldBossDragonList[dragon.DragonIdx] = dragon.DragonIdx;
    }
    user.PVPDragonIdx = user.GuildDragonIdx = user.GuildBossDragonIdx = user.CurrDragonIdx;
    if (!Knows(Tutorial::DragonSword)) return;
    for (const auto& sword : root.DragonSwordData->DataList) {
      if (sword.SpecialSwordIdx >= 0 || sword.UnlockLevel > user.DragonSwordLevel) continue;
      user.HasSword.at(sword.DragonSwordIdx) = true;
      user.DragonSword = sword.DragonSwordIdx;
    }
  }

  void Looks() {
    // Climbs one class at a time until the promotion does not allow the next or there is none. The
    // same variety picks the branch at each step: 5 takes the second of two and the third of
    // three.
    for (const HeroClassData* row = &CurrentClassRow(); PromotionInfo::CanClassUp(*row) && row->NextClassList.size();) {
      // Called for the class being left, before HeroClass changes; the call after the loop covers
      // the last class.
      root.SaveHeroCostume();
      user.HeroClass = HeroClass(row->NextClassList[variety % row->NextClassList.size()]);
      row = &CurrentClassRow();
      user.CustomizeSet.push_back(row->CustomizeSetID);
    }
    root.SaveHeroCostume();
    for (const CustomizeType type : {CustomizeType::Face, CustomizeType::Hair})
      Wear(Choose<CustomizeData>([&](const auto& row) { return row.Type == type && row.InitialProvide; }), type);
    // One variety in three wears costumes from the store, once the lesson has been reached.
    if (Knows(Tutorial::Costume) && variety % 3 == 0)
      for (const CustomizeType type : {CustomizeType::Head, CustomizeType::Armor})
        Wear(Choose<CustomizeData>([&](const auto& row) { return row.Type == type && row.IsStoreItem; }), type);
    user.ProfileIcon = Choose<ProfileData>([&](const auto& row) { return row.UnlockLevel <= user.PlayerLevel; });
  }

  // Wears the best of what the last boxes brought, and sells the rest.
  void Gear() {
    if (!Knows(Tutorial::EquipmentBox)) return;
    std::map<int, Held<Equipment>> best;
    // The number of boxes grows with the square of progress: 500 at 100, and none up to 4.
    for (int box = 0; box < progress * progress / 20; ++box) {
      Held<Equipment> piece = root.AddEquipment(root.GetEquipmentEID());
      Held<Equipment>& worn = best[Rows<EquipmentData>().Find(piece->EID)->Type];
      // After the swap, piece holds the loser, or nothing if the slot was empty. The next line
      // removes the loser from the inventory, so of the drawn pieces just the best of each type
      // remains.
      if (!worn || worn->GetCombatPower() < piece->GetCombatPower()) std::swap(worn, piece);
      std::erase_if(user.InvenEquipmentDic, [&piece](const auto& other) { return other.Get() == piece.Get(); });
    }
    for (const auto& [slot, piece] : best) user.EquippedList.at(slot) = piece->ID;
    if (!Knows(Tutorial::EquipmentSlot)) return;
    for (EquipmentSlotData& slot : user.EquipmentSlotDatas) {
      slot.LV = LevelAfter(Random::Between(11.0, 14.0));
      const auto& levels = Rows<EquipmentSlotInfoData>().Find(slot.ID)->JewelUnlockLevel;
      for (int socket = 0; socket < std::min(int(slot.Jewels.size()), levels.size()); ++socket) {
        // The unlock levels are taken as rising, so the first locked socket ends the loop.
        if (slot.LV < levels[socket]) break;
        slot.Jewels[socket] = OfGrade<JewelData>(Random::Range(3, 5));
        // A jewel in a socket has to be owned as well, so it is added to the stock too.
        root.AddJewel(slot.Jewels[socket]);
      }
      root.AddJewel(OfGrade<JewelData>(root.GetRandomJewelGrade(0)));
    }
  }

  void Cards() {
    // Each turn draws one skill and one coworker. At progress 100 that makes 400 of each and, if
    // the player level allows relics, 200 relics.
    for (int call = 0; call < 4 * progress; ++call) {
      const int skillGrade = root.GetRandomGachaGrade(user.SkillGachaLevel);
      const int coworkerGrade = root.GetRandomGachaGrade(user.CoworkerGachaLevel);
      root.AddHeroSkillCard(
          Choose<HeroSkillData>([&](auto& row) { return row.Grade == skillGrade && row.EventSkill < 0; }));
      root.AddCoworkerCard(
          Choose<CoworkerData>([&](auto& row) { return row.Grade == coworkerGrade && row.EventChar < 0; }));
      // Relics open late: the first 200 calls brought none.
      if (user.PlayerLevel >= ContentOpenLevel::DragonRelic && call >= 200)
        root.AddDragonRelicCard(OfGrade<DragonRelicData>(root.GetRandomDragonRelicGrade()));
    }
    using enum Tutorial;
    // Each lesson reached adds 1 as a truth value, so there are one to five slots here and none to
    // three for coworkers below.
    FillDeck<HeroSkillData>(user.HeroSkillList, user.HeroSkillDic,
                            1 + Knows(SkillSlot1) + Knows(SkillSlot2) + Knows(SkillSlot3) + Knows(SkillSlot4));
    FillDeck<CoworkerData>(user.CoworkerList, user.CoworkerDic, Knows(Pet) + Knows(PetSlot1) + Knows(PetSlot2));
    int relicSlots = 0;
    // Stops at the first locked slot or at the end of the list, so FillDeck never gets more slots
    // than the deck has.
    while (relicSlots < int(user.DragonRelicList.size()) && user.DragonLevel >= RelicSlotLevel(relicSlots))
      ++relicSlots;
    FillDeck<DragonRelicData>(user.DragonRelicList, user.DragonRelicDic, relicSlots);
    // The other modes start with copies of the main deck, so it must be filled before.
    user.PVPSkillList = user.GuildSkillList = user.GuildBossSkillList = user.WorldBossSkillList = user.TowerSkillList =
        user.HeroSkillList;
    user.PVPCoworkerList = user.GuildCoworkerList = user.GuildBossCoworkerList = user.CoworkerList;
  }

  void RunesAndTown() {
    if (Knows(Tutorial::DragonSwordRune)) {
      for (int rune = 0; rune < progress / 5; ++rune)
        root.AddDragonSwordRune(OfGrade<DragonSwordRuneData>(root.GetRandomRuneGrade(0)));
      for (int slot = 0; slot < RuneSlotCount && !IsRuneSlotLocked(slot); ++slot) {
        // The grade follows progress: at 100 it is int(0.56 * 6.31) = 3. If no rune has that
        // grade, OfGrade falls back on the first row.
        user.DragonSwordRuneList[slot] = OfGrade<DragonSwordRuneData>(int(0.56 * std::pow(progress, 0.4)));
        root.AddDragonSwordRune(user.DragonSwordRuneList[slot]);
      }
    }
    // Only research without a predecessor is raised. The 1 taken off turns the starting level into
    // 0: opened at stage 30, with a pace of 50, progress 130 gives level 2.
    for (const LabData& row : Rows<LabData>())
      if (row.PrevLab < 0)
        user.LabDic.at(row.ID).LV = std::min(row.MaxLevel, LevelSince(Tutorial::Lab, Random::Between(25, 55)) - 1);
    user.FarmLevel = LevelSince(Tutorial::Farm, 14);
    user.FarmHouseLevel = user.FarmDogLevel = user.FishingSpotLevel = user.CookLevel = LevelSince(Tutorial::Farm, 25);
    user.TempleLevel = LevelSince(Tutorial::Temple, 45);
    // The first 60 sections bring no floor, then every fourth brings one: 100 gives 10. The last
    // floor in the table is the limit.
    if (user.PlayerLevel >= ContentOpenLevel::Tower)
      user.BestTowerFloor = std::clamp((progress - 60) / 4, 0, int(Rows<TowerStageData>().size()) - 1);
  }

  void Purse() {
    user.Gold = 2 * root.GetBoxLevelUpGoldAmount();
    user.Dia = 20 * progress;
    user.ItemBox = 40 + progress;
    user.SkillTicket = user.CoworkerTicket = 10 + progress / 10;
    user.TrainingCoin = 10 * progress;
    user.FishingTicket = root.GetFishingMaxTicket();
    user.FarmHammer = user.FishingHammer = 50 + progress / 2;
    // Enough for the meals of a day.
    if (user.PlayerLevel >= ContentOpenLevel::Cook) std::ranges::fill(user.Ingredients, user.CookTicket);
    if (Knows(Tutorial::Lumbery)) user.Wood = user.Rock = 40 * progress;
  }

 private:
  template <class Row>
  TableView<Row> Rows() const {
    return root.GameData->TableDataDic<Row>();
  }
  int LevelAfter(double sectionsForEach) const { return 1 + int(progress / sectionsForEach); }
  int LevelLike(double factor, double exponent) const { return 1 + int(factor * std::pow(progress, exponent)); }
  // Relies on the order of the values in Tutorial, and on Lessons having run.
  bool Knows(Tutorial lesson) const { return user.Tutorial >= lesson; }
  // The level of something that opens with that lesson.
  int LevelSince(Tutorial lesson, double sectionsForEach) const {
    // The lesson must have a row, since the result of the search is read unchecked. Before the
    // opening stage the level is 1: opened at 40 with a pace of 14, progress 100 gives 1 + int(60
    // / 14) = 5.
    const auto rows = Rows<TutorialQuestData>();
    const auto opening = std::ranges::find(rows, lesson, &TutorialQuestData::Tutorial);
    return 1 + int(std::max(progress - opening->Stage, 0) / sectionsForEach);
  }

  // The id of any row that fits, or of the first one when none does.
  template <class Row>
  int Choose(auto fits) const {
    // Picks in one pass without collecting the rows: the n-th fit replaces the choice with a
    // chance of 1 in n, provided that Range leaves out its upper end. Of three fits, each then
    // ends up chosen with a chance of 1 in 3. The table must not be empty.
    int chosen = Rows<Row>().begin()->ID, found = 0;
    for (const Row& row : Rows<Row>())
      if (fits(row) && Random::Range(0, ++found) == 0) chosen = row.ID;
    return chosen;
  }
  template <class Row>
  int OfGrade(int grade) const {
    return Choose<Row>([grade](const Row& row) { return row.Grade == grade; });
  }

  void Wear(int costume, CustomizeType type) {
    // Choose returns the first row when nothing fits, and that may be of another type. Such a
    // costume is neither added nor worn.
    if (Rows<CustomizeData>().Find(costume)->Type != type) return;
    root.AddCustomizeItems(costume);
    root.SaveCustomizeInfo(type, costume);
  }

  // Raises all cards as far as their copies allow, and takes the rarest ones along.
  template <class Row, class Card>
  void FillDeck(std::vector<int>& deck, std::map<int, Card>& cards, int openSlots) const {
    std::vector<int> owned;
    for (auto& [id, card] : cards) {
      // Pays for a level before raising LV, because the price is asked of the card's current
      // level. What is left over stays as Exp.
      for (; card.Exp >= card.GetLeveUpExp(); ++card.LV) card.Exp -= card.GetLeveUpExp();
      owned.push_back(id);
    }
    // Highest grade first, and the higher id first within a grade.
    std::ranges::sort(owned, std::greater(), [&](int id) { return std::pair(Rows<Row>().Find(id)->Grade, id); });
    // With fewer cards than slots, the remaining places of the deck keep what they held.
    std::copy_n(owned.begin(), std::min<int>(openSlots, owned.size()), deck.begin());
  }

  Root& root;
  UserData& user;
  const int progress, variety;
};

}  // namespace

void GrowHero(Root& root, int progress, int variety) {
  Growth growth(root, progress, variety);
  growth.Levels();
  growth.Lessons();
  growth.Dragons();
  growth.Looks();
  growth.Gear();
  growth.Cards();
  growth.RunesAndTown();
  growth.Purse();
  // Comes last, when levels, gear and cards are in place.
  root.UpdatePlayerStat();
}

}  // namespace kestrune
