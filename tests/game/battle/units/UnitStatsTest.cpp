/*
 * Works out what a unit's attack, health, defence and chances must be from its table row, level,
 * buffs and dish, or from another player's data, and compares that with what the unit holds. Each
 * test spawns units through the fixture's field, changes the unit, the stage or the root, and
 * reads the stats after a buff or an update call has had them computed again. The last test sends
 * one pooled unit through several lives and looks for leftovers.
 */
#include <cmath>

#include "engine/navigation/NavAgent.h"
#include "game/app/pools/PoolManager.h"
#include "game/data/GameData.h"
#include "game/data/records/CharacterData.h"
#include "game/data/records/DishData.h"
#include "game/net/requests/PlayerRankData.h"
#include "game/state/UserData.h"
#include "tests/game/battle/BattleTest.h"

namespace kestrune {
namespace {

using UnitStatsTest = BattleTest;

TEST_F(UnitStatsTest, GrowWithEachLevelAboveTheFirst) {
  const Ref<Player> unit = field.AddEnemy(4, {12, 6});
  const CharacterData& row = *unit->CData;
  EXPECT_EQ(std::tuple(unit->MaxAtkPower, unit->HP, unit->DEF), std::tuple(row.ATK, row.HP, row.DEF));
  // Lowered so that the next check also shows that an update fills an enemy's health up again.
  // Level 10 is nine steps above the first, hence the factor 9.
  unit->HP = 1;
  unit->UpdatePlayerData(10);
  EXPECT_EQ(std::tuple(unit->MinAtkPower, unit->HP, unit->DEF),
            std::tuple(row.ATK + 9 * row.ATKMOD, row.HP + 9 * row.HPMOD, row.DEF + 9 * row.DEFMOD));

  CharacterData empty;
  empty.ID = 4;
  unit->InitPlayerData(empty, 1);
  EXPECT_EQ(unit->HP, 1) << "a row without health still makes a unit that can die";
}

TEST_F(UnitStatsTest, TheHeroTakesDishAndBuffsKeepsItsShareOfHealthAndIsCapped) {
  const Ref<Player> hero = field.AddHero({4, 6});
  EXPECT_EQ(hero->MaxAtkPower, root->GetHeroAtk());
  DishData dish;
  dish.StatType = StatType::HP;
  dish.Stat = 20;
  field.Stage->usedDish = &dish;
  hero->HP = hero->EntireHP / 2;
  // Dish and buff add up before they are applied: 20 + 30 gives 1.5 times the base, where
  // multiplying them would give 1.56. No update is asked for, so adding the buff must itself work
  // out the stats and keep the hero at half health.
  hero->AddTimeBuff(6501, StatType::HP, 30, 2, hero->object);
  EXPECT_NEAR(hero->EntireHP, root->GetHeroHP() * 1.5, 0.01);
  EXPECT_DOUBLE_EQ(hero->HP, hero->EntireHP / 2);

  hero->AddTimeBuff(6501, StatType::CRI, 120, 1, hero->object);
  hero->AddTimeBuff(6501, StatType::EVASION, 80, 1, hero->object);
  hero->AddTimeBuff(6501, StatType(20), 80, 1, hero->object);
  EXPECT_EQ(std::pair(hero->CRI, hero->Avoidance), std::pair(95.0f, 70.0f));
  // Outlasts the buffs of one second but not the health buff of two, which is still expected to
  // count below.
  Wait(1.1f);
  EXPECT_EQ(hero->CRI, 95) << "a buff that is over counts until the stats are worked out anew";
  hero->UpdatePlayerData(2);
  EXPECT_FLOAT_EQ(hero->CRI, float(root->GetHeroCRI()));
  EXPECT_EQ(hero->HPBuff, 30) << "a running one outlasts a new level";
}

TEST_F(UnitStatsTest, ADragonGoesByTheDragonLevelAndRollsUpToItsBuffedAttack) {
  // Set before the dragon is spawned, since the spawn reads it. Level 3 means two steps of growth,
  // which the lower end of the attack roll does not take part in.
  root->UserData->DragonLevel = 3;
  field.AddHero({4, 6});
  const Ref<Player> dragon = field.AddDragon(0);
  const CharacterData& row = *dragon->CData;
  dragon->AddTimeBuff(6501, StatType::DragonATK, 50, 5, dragon->object);
  EXPECT_NEAR(dragon->MaxAtkPower, (row.ATK + 2 * row.ATKMOD) * 1.5, 0.01);
  EXPECT_EQ(dragon->MinAtkPower, row.ATK);
  EXPECT_EQ(dragon->EntireHP, row.HP + 2 * row.HPMOD);

  // The level stays at 3, so whatever health exceeds the row's growth comes from the training.
  root->UserData->DragonList.at(0).DragonTrainingLevel = 9;
  dragon->UpdatePlayerData(3);
  EXPECT_GT(dragon->EntireHP, row.HP + 2 * row.HPMOD);
  EXPECT_EQ(dragon->HP, dragon->EntireHP);
}

TEST_F(UnitStatsTest, StatsOfOtherPlayersAreCappedForHeroesAndNeverTrusted) {
  const Ref<Player> unit = StillEnemy({12, 6}, 0);
  PVPPlayerData other;
  other.CharacterStatData.CRI = other.DragonStatData.CRI = 120;
  other.CharacterStatData.CRIDmg = 999;
  other.CharacterStatData.MaxAtkPower = -5;
  // A value that is not finite or is negative must fall to a floor: health to 1, so that the unit
  // can still die, attack and defence to 0.
  other.CharacterStatData.EntireHP = NAN;
  other.CharacterStatData.DEF = INFINITY;
  unit->InitPVPPlayerData(other, *unit->CData);
  EXPECT_EQ(std::tuple(unit->CRI, unit->CRIDmg, unit->MaxAtkPower, unit->HP, unit->DEF), std::tuple(95, 150, 0, 1, 0));
  unit->InitPVPDragonData(other, *unit->CData);
  EXPECT_EQ(std::tuple(unit->CRI, unit->MinAtkPower, unit->HP), std::tuple(120, 1000, 20000));
}

TEST_F(UnitStatsTest, EveryUseOfAPooledUnitBeginsAfresh) {
  const Ref<Player> hero = StillHero(), unit = StillEnemy();
  for (int life = 0; life < 3; ++life) {
    const std::uint32_t number = unit->SpawnNumber;
    unit->AddTimeBuff(6501, StatType::ATK, 50, 9, unit->object);
    unit->AddFreeze(9, 1, hero);
    unit->AddDotDamage(1, 9, 1, hero, {}, {});
    unit->AddSpeech("Oh", 9, false);
    unit->ActivateNoticeMark();
    unit->IsElite = unit->IgnoreKnockback = unit->NormalAnim->RealTime = true;
    unit->NavMeshAgent->Avoids = false;
    unit->ShieldCount = 2;
    unit->object->Hide();
    unit->object->Show();
    EXPECT_EQ(unit->AtkBuff, 50) << "being hidden for a moment is no new life";
    unit->KillSelf();
    ASSERT_TRUE(WaitUntil([&] { return !unit->object->IsShown(); }));

    // The later checks mean something only if the pool hands out the very same unit again.
    ASSERT_EQ(StillEnemy({12, 6}, 2), unit);
    EXPECT_NE(unit->SpawnNumber, number);
    EXPECT_EQ(unit->AtkBuff, 0);
    EXPECT_FALSE(unit->IsFreeze || unit->IsStun() || unit->IsShield() || unit->IsElite || unit->IgnoreKnockback);
    EXPECT_FALSE(unit->Speech->IsShown() || unit->NoticeEnemyMark->IsShown() || unit->NormalAnim->RealTime);
    EXPECT_TRUE(unit->NavMeshAgent->Avoids);
    EXPECT_EQ(unit->NormalAnim->Overlay, NoOverlay);
    EXPECT_EQ(unit->NormalAnim->Current(), "idle");
    // Gives damage over time left from the former life a chance to show up as lost health.
    Wait(1.1f);
    EXPECT_EQ(Lost(unit), 0);
  }
}

}  // namespace
}  // namespace kestrune
