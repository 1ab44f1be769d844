#include <gmock/gmock.h>

#include <cmath>
#include <functional>

#include "engine/ui/Canvas.h"
#include "game/battle/units/DeadEffect.h"
#include "game/battle/units/PosUpdater.h"
#include "game/data/records/CharacterData.h"
#include "game/state/UserData.h"
#include "tests/game/battle/BattleTest.h"

namespace kestrune {
namespace {

using testing::ElementsAre;

class UnitDamageTest : public BattleTest {
 protected:
  void Hit(const Ref<Player>& victim, double damage, float critical = 0) {
    victim->AddDamage(damage, critical, hero, false, false);
  }
  const Ref<Player> hero = StillHero();
};

TEST_F(UnitDamageTest, FollowsTheFormula) {
  struct Case {
    const char* name;
    std::function<void(Player&)> prepare;
    double damage;
    float critical;
    double lost;
    int character = 1;
  };
  StageManager& stage = *field.Stage;
  const Case cases[] = {
      {"plain", [](Player&) {}, 100, 0, 100},
      {"defence", [](Player& unit) { unit.DEF = 100; }, 100, 0, 50},
      {"cut off", [](Player& unit) { unit.DEF = 50; }, 100, 0, 66},
      {"dodged", [](Player& unit) { unit.Avoidance = 100; }, 100, 0, 0},
      {"shielded", [](Player& unit) { unit.ShieldCount = 1; }, 100, 100, 0},
      {"invincible", [](Player& unit) { unit.Invincible = true; }, 100, 0, 0},
      {"transformed", [](Player& unit) { unit.IsTransform = true; }, 100, 0, 0},
      {"follower", [](Player& unit) { unit.IsFollower = true; }, 100, 0, 0},
      {"critical", [](Player&) {}, 100, 100, 400},
      {"critical of a master", [&](Player& unit) { hero->CRIDmg = 300, unit.CRIDmg = 900; }, 100, 100, 550},
      {"critical on a hero", [&](Player& unit) { unit.IsHero = true, hero->CRIDmg = 200; }, 100, 100, 200},
      {"critical on a dragon", [](Player& unit) { unit.IsDragon = true; }, 100, 100, 150},
      {"boss bonus", [&](Player& unit) { unit.IsBoss = true, hero->BossDmgBuff = 50; }, 100, 0, 150},
      {"the thief, whatever it wears", [](Player& unit) { unit.ShieldCount = 1; }, 1, 0, 1000, 1020},
      {"arena", [&](Player&) { stage.IsPVP = true; }, 100, 0, 60},
      {"arena dragon", [&](Player& unit) { stage.IsPVP = unit.IsDragon = true; }, 100, 0, 36},
      {"match decided", [&](Player& unit) { stage.IsPVP = true, stage.PVPHero = &unit, stage.Hero = {}; }, 100, 0, 0},
      {"beyond an int", [](Player& unit) { unit.HP = unit.EntireHP = 1e15; }, 5e12, 0, 5e12},
      {"beyond a square", [](Player& unit) { unit.HP = unit.EntireHP = 0x1p701; }, 0x1p700, 0, 0x1p700},
      {"less than nothing", [](Player&) {}, -100, 0, 0},
      {"no number", [](Player&) {}, NAN, 0, 0},
  };
  for (const Case& hit : cases) {
    const Ref<Player> victim = StillEnemy({12, 6}, hit.character);
    hit.prepare(*victim);
    Hit(victim, hit.damage, hit.critical);
    EXPECT_EQ(Lost(victim), hit.lost) << hit.name;
    stage.IsPVP = false;
    stage.Hero = hero;
    hero->CRIDmg = 150;
  }
  const Ref<Player> victim = StillEnemy();
  Hit(victim, INFINITY);
  EXPECT_TRUE(victim->IsDead() && std::isfinite(victim->HP));
}

TEST_F(UnitDamageTest, ChancesAreInPercent) {
  root->disableDamageText = true;
  const Ref<Player> victim = StillEnemy();
  victim->Avoidance = 70;
  int landed = 0, critical = 0;
  for (int i = 0; i < 4000; ++i) {
    victim->HP = victim->EntireHP;
    Hit(victim, 10, 25);
    landed += Lost(victim) > 0;
    critical += Lost(victim) == 40;
  }
  EXPECT_NEAR(landed, 1200, 100);
  EXPECT_NEAR(critical, 300, 60);
  EXPECT_EQ(Shown<TextEffect>(), 0);
}

TEST_F(UnitDamageTest, ShowsAsANumberAndTheVictimAttacksTheLeaderOfWhoeverHitIt) {
  const Ref<Player> victim = StillEnemy(), follower = Still(field.AddFollower(1, 0));
  victim->IsPoisoned = true;
  victim->AddDamage(100, 100, follower, false, false);
  EXPECT_EQ(victim->Target, hero);
  EXPECT_TRUE(victim->IsPoisoned) << "the colour waits for a plain number";
  Hit(victim, 12);
  EXPECT_FALSE(victim->IsPoisoned);
  Hit(victim, 0);
  victim->HP = victim->EntireHP = 1e15;
  Hit(victim, 1e12);
  EXPECT_THAT(Texts(), ElementsAre("Critical! 400", "12", "Dodge", "1000000000000"));
  Wait(1);
  EXPECT_THAT(Texts(), ElementsAre());
}

TEST_F(UnitDamageTest, EachOfManyNumbersCanBeRead) {
  const Ref<Player> victim = StillEnemy(), neighbour = StillEnemy({13, 6});
  field.Watch({12, 6}, 12);
  Wait(0.1f);
  for (int i = 0; i < 5; ++i)
    for (const Ref<Player>& unit : {victim, neighbour}) Hit(unit, 123 + i, i % 2 * 100.0f);
  std::vector<Rectangle> areas;
  world.ForEach<TextEffect>([&](TextEffect& text) { areas.push_back(text.Area()); });
  ASSERT_EQ(areas.size(), 10);
  for (std::size_t i = 0; i < areas.size(); ++i)
    for (std::size_t j = 0; j < i; ++j) EXPECT_FALSE(areas[i].Overlaps(areas[j])) << i << " and " << j;
}

TEST_F(UnitDamageTest, ANumberGoesAsideForTheHeroAndBehindOneWhoWalksIntoIt) {
  field.Watch(PlaceOf(hero), 12);
  Wait(0.1f);
  const Ref<Player> victim = StillEnemy(PlaceOf(hero) + Vec2{0, -2});
  Hit(victim, 100);
  const Ref<TextEffect> number = world.Find<TextEffect>();
  const Ref<Canvas> sheet = number->object->GetInChildren<Canvas>();
  EXPECT_FALSE(number->Area().Overlaps(hero->SkeletonAnim()->Area()));
  EXPECT_EQ(sheet->Layer, Layer::Signs);
  hero->WarpPos(number->Area().Center());
  Wait(0.1f);
  EXPECT_EQ(sheet->Layer, Layer::Shadows);
}

TEST_F(UnitDamageTest, HealingEndsAtFullHealthAndRaisesNoDead) {
  const Ref<Player> unit = StillEnemy();
  Hit(unit, 100);
  unit->AddHeal(60, {});
  EXPECT_EQ(Lost(unit), 40);
  unit->AddHeal(60, {});
  EXPECT_EQ(Lost(unit), 0);
  unit->KillSelf();
  unit->AddHeal(60000, {});
  EXPECT_TRUE(unit->IsDead());
}

TEST_F(UnitDamageTest, DamageOverTimeIsReplacedByTheNextAndEndsWithItsVictim) {
  const Ref<Player> unit = StillEnemy();
  std::string ended;
  unit->AddDotDamage(1, 5, 0.5f, hero, [&] { ended += "first"; }, {});
  Wait(0.6f);
  unit->AddDotDamage(100, 3, 0.5f, hero, [&] { ended += "second"; }, Template::Find("Effect/HitFire"));
  Wait(3);
  EXPECT_EQ(Lost(unit), 301);
  unit->AddDotDamage(6000, 9, 0.1f, hero, [&] { ended += " third"; }, {});
  Wait(0.3f);
  EXPECT_EQ(ended, "second third");
}

TEST_F(UnitDamageTest, WhoStandsFirmIsNeitherStunnedNorFrozenNorPushed) {
  struct Case {
    int character;
    bool isStunned, isFrozen;
    float pushed;
  };
  for (const Case& kind :
       {Case{1, true, true, 2}, {26, false, false, 0}, {20003, false, false, 0}, {2002, false, false, 0.6f}}) {
    const Ref<Player> unit = StillEnemy({30, 6}, kind.character);
    unit->AddStun(1, 0);
    EXPECT_FALSE(unit->IsStun());
    unit->AddStun(1, 99);
    unit->AddStun(5, 99);
    EXPECT_EQ(unit->StunTime, kind.isStunned ? 1 : 0) << kind.character;
    unit->AddFreeze(2, 70, hero);
    unit->AddKnockBack({1, 0}, 1, 2);
    EXPECT_EQ(Lost(unit), kind.isFrozen ? 0 : 70) << kind.character;
    Wait(1.5f);
    EXPECT_EQ(unit->IsFreeze && unit->IsStun() && unit->NormalAnim->Current() == "stun", kind.isFrozen);
    EXPECT_NEAR(PlaceOf(unit).x - 30, kind.pushed, 0.01f) << kind.character;
    Wait(1.3f);
    EXPECT_EQ(Lost(unit), 70) << "the ice hurts when it breaks";
    EXPECT_EQ(unit->NormalAnim->Overlay, NoOverlay);
    unit->object->Destroy();
  }
}

TEST_F(UnitDamageTest, AStunnedHeroSeesStars) {
  hero->AddStun(1, 100);
  Wait(0.9f);
  EXPECT_EQ(Shown<PosUpdater>(), 1);
  Wait(0.2f);
  EXPECT_EQ(Shown<PosUpdater>(), 0);
}

TEST_F(UnitDamageTest, NewcomersAreSafeForHalfASecond) {
  const Ref<Player> unit = field.Section->SpawnOneEnemy(Template::Find("Unit/Enemy"), 1, {20, 6});
  Wait(0.45f);
  EXPECT_TRUE(unit->Invincible);
  Wait(0.1f);
  EXPECT_FALSE(unit->Invincible);
}

TEST_F(UnitDamageTest, AUnitDiesOnceWhateverIsPlayedOnItsBody) {
  DailyQuest& quest = root->UserData->DailyQuestDic.begin()->second;
  ASSERT_EQ(quest.type, DailyQuestType::KillEnemy);
  const Ref<Player> unit = StillEnemy();
  int deaths = 0;
  unit->OnDie.AddForever([&] { ++deaths; });
  unit->DEF = 1e12;
  unit->Invincible = true;
  unit->ShieldCount = 1;
  unit->KillSelf();
  EXPECT_TRUE(unit->IsDead());
  EXPECT_THAT(Texts(), ElementsAre());
  unit->KillSelf();
  Hit(unit, 100);
  Wait(0.2f);
  unit->NormalAnim->Set("idle", true);
  ASSERT_TRUE(WaitUntil([&] { return !unit->object->IsShown(); }));
  EXPECT_EQ(deaths, 1);
  EXPECT_EQ(quest.Progress, 1);
  EXPECT_THAT(field.Section->EnemyList, ElementsAre());
  EXPECT_EQ(Shown<DeadEffect>(), 1);
  Wait(1.6f);
  EXPECT_EQ(Shown<DeadEffect>(), 0);
}

TEST_F(UnitDamageTest, AHeroThatGainsALevelWhileItFallsCanDieAgain) {
  int deaths = 0;
  hero->OnDie.AddForever([&] { ++deaths; });
  hero->KillSelf();
  hero->StopAI();
  EXPECT_EQ(hero->NormalAnim->Current(), "dead");
  hero->UpdatePlayerData(2);
  hero->KillSelf();
  EXPECT_EQ(deaths, 2);
}

TEST_F(UnitDamageTest, AGuildBossRisesStrongerAndAllItsDamageCounts) {
  field.Stage->IsGuildBoss = true;
  const Ref<Player> boss = StillEnemy({12, 6}, 50019);
  boss->OnDie.AddForever([] { ADD_FAILURE(); });
  Hit(boss, 4000);
  Hit(boss, 7000);
  EXPECT_EQ(boss->CharacterLevel, 2);
  EXPECT_EQ(boss->HP, boss->CData->HP + boss->CData->HPMOD);
  EXPECT_EQ(field.Stage->GuildDungeonDamage, 11000);
}

TEST_F(UnitDamageTest, AnEggHatchesTheBossThatTakesItsPlace) {
  const Ref<Player> egg = StillEnemy({12, 6}, 2021);
  egg->OnDie.AddForever([] { ADD_FAILURE(); });
  hero->Target = egg;
  Hit(egg, 1e6);
  EXPECT_TRUE(egg->Invincible && !egg->IsDead());
  ASSERT_TRUE(WaitUntil([&] { return !egg->object->IsShown(); }));
  const Ref<Player> drake = field.Section->EnemyList.at(0);
  EXPECT_EQ(drake->CData->ID, 2023);
  EXPECT_TRUE(drake->IsBoss);
  EXPECT_THAT(field.Section->EnemyList, ElementsAre(drake));
  EXPECT_THAT(field.Section->Boss, ElementsAre(drake));
  EXPECT_THAT(field.Stage->Boss, ElementsAre(drake));
}

TEST_F(UnitDamageTest, NeitherARallyNorAnotherAnimationKeepsAnEggFromHatching) {
  const Ref<Player> egg = StillEnemy({12, 6}, 2021);
  egg->ActionState = ActionState::Attack;
  egg->ReinforceSelf();
  Hit(egg, 1e6);
  Wait(Frame * 2);
  EXPECT_FALSE(egg->NormalAnim->RealTime);
  egg->NormalAnim->Set("idle", true);
  egg->StartAI();
  EXPECT_TRUE(WaitUntil([&] { return !egg->object->IsShown(); }));
  EXPECT_EQ(field.Section->EnemyList.size(), 1u);
}

TEST_F(UnitDamageTest, ACrystalThatKillsItselfCallsForNoHelp) {
  const Ref<Player> crystal = field.Section->Crystal = StillEnemy({12, 6}, 30003);
  crystal->KillSelf();
  EXPECT_TRUE(crystal->IsDead());
}

TEST_F(UnitDamageTest, ACrystalIsSafeFromHalfItsHealthUntilItsGuardsHaveGone) {
  const Ref<Player> crystal = field.Section->Crystal = StillEnemy({12, 6}, 30003), guard = StillEnemy({15, 6}, 29);
  field.Section->spawnWave = 1;
  Hit(crystal, 5000);
  EXPECT_FALSE(crystal->Invincible);
  Hit(crystal, 9000);
  EXPECT_TRUE(crystal->Invincible);
  EXPECT_EQ(crystal->HP, 4000);
  Wait(2);
  EXPECT_EQ(crystal->NormalAnim->Current(), "idle_red");
  EXPECT_EQ(crystal->object->LocalTurn(), 0);

  field.Section->spawnWave = 2;
  guard->OnDie.AddForever([] { ADD_FAILURE(); });
  guard->OnSuicideAttack();
  EXPECT_FALSE(crystal->Invincible);
  Hit(crystal, 4000);
  EXPECT_TRUE(crystal->IsDead());
}

TEST_F(UnitDamageTest, TheLastOfTwoBossesRalliesWhileTheGameStandsStill) {
  field.Stage->Boss.push_back({});
  const Ref<Player> first = StillEnemy({12, 6}, 2008), last = StillEnemy({18, 6}, 2008);
  Hit(last, 3000);
  last->ActionState = ActionState::Attack;
  first->KillSelf();
  EXPECT_EQ(Lost(last), 0);
  Wait(1);
  EXPECT_FALSE(last->NormalAnim->RealTime) << "it ends its blow first";
  last->ActionState = ActionState::Idle;
  Time::SetScale(0);
  Wait(1);
  EXPECT_TRUE(last->OnAnimSequence && last->Speech->IsShown());
  Wait(1.2f);
  EXPECT_FALSE(last->OnAnimSequence || last->Speech->IsShown() || last->NormalAnim->RealTime);
  EXPECT_NEAR(last->object->LocalScale().y, last->CData->CharacterSize + 0.35f, 0.01f);
}

}  // namespace
}  // namespace kestrune
