/*
 * Casts one card skill per trial on a staged field and checks who is hit, how often, and what
 * state the units are left in. A test places units by their offset from the center, casts, lets
 * simulated time run and then reads the outcome. Damage is mostly compared as a number of hits,
 * which is the blows a unit took divided by the rate of the trial's skill. Many waits end just
 * before or just after an effect is due, so a change to a skill's timing can fail these tests too.
 */
#include "game/skills/hero/CardSkill.h"
#include "game/skills/hero/objects/ChasingThunder.h"
#include "game/skills/hero/objects/FlashLight.h"
#include "game/skills/hero/objects/GatlingGun.h"
#include "game/skills/kit/Spawning.h"
#include "game/skills/projectiles/ReflectBoomerangProjectile.h"
#include "game/skills/projectiles/TornadoProjectile.h"
#include "game/skills/weapons/ScareCrow.h"
#include "tests/game/skills/hero/HeroSkillTest.h"

namespace kestrune {
namespace {

constexpr int Boss = 2001;

class CardSkillTest : public HeroSkillTest {
 protected:
  // The cast to a reference throws if the trial's skill is not a CardSkill, so this helper and
  // Hits work for card trials only.
  static double RateOf(const HeroSkillTrial& trial) {
    return dynamic_cast<const CardSkill&>(*trial.Skill).GetDamageRate(*trial.Caster);
  }
  // Rounding makes up for fractions that are cut from damage. At a rate of 0.5, blows of 0.99 give
  // 1.98 and count as 2 hits.
  static double Hits(const HeroSkillTrial& trial, const Ref<Player>& unit) {
    return std::round(Blows(unit) / RateOf(trial));
  }
};

TEST_F(CardSkillTest, ThunderAxeSharesOutItsHitsAndRootsItsTargetsUntilThen) {
  HeroSkillTrial trial(field, "Card/ThunderAxe");
  const std::vector enemies{trial.AddDummy({2, 0}), trial.AddDummy({-2, 0}), trial.AddDummy({0, 2}),
                            trial.AddDummy({0, -2}), trial.AddDummy({6, 0})};
  // This enemy has the flag before the cast and must still have it at the end, while enemies[0]
  // has it only for as long as the skill holds it.
  enemies[1]->IgnoreKnockback = true;
  trial.Cast();
  EXPECT_TRUE(enemies[0]->IgnoreKnockback && enemies[3]->IsStun() && !enemies[4]->IsStun());
  Wait(0.3f);
  // Six hits go to the four enemies in reach, so the first two get a second one. The fifth, six
  // units away, gets none.
  for (int i = 0; const int hits : {2, 2, 1, 1, 0}) EXPECT_EQ(Hits(trial, enemies[i++]), hits);
  EXPECT_TRUE(!enemies[0]->IgnoreKnockback && enemies[1]->IgnoreKnockback);
}

TEST_F(CardSkillTest, ThunderAxeIsTenTimesAsStrongInTheFirstFight) {
  root->UserData->Tutorial = Tutorial::FirstFight;
  HeroSkillTrial trial(field, "Card/ThunderAxe");
  const Ref<Player> enemy = trial.AddDummy({2, 0});
  trial.Cast();
  Wait(0.3f);
  // A lone enemy takes all six hits. The tenfold strength is not part of the rate that Hits
  // divides by, so it shows up as 60 hits.
  EXPECT_EQ(Hits(trial, enemy), 6 * 10);
}

TEST_F(CardSkillTest, EachChasingHammerTakesTheToughestThatLives) {
  HeroSkillTrial trial(field, "Card/ChasingHammer");
  const Ref<Player> weak = trial.AddDummy({-5, 0}), tough = trial.AddDummy({5, 0});
  // The assignment runs from right to left: the entire health doubles first, and the current
  // health is then filled up to it.
  tough->HP = tough->EntireHP *= 2;
  trial.Cast();
  Wait(1);
  EXPECT_EQ(Hits(trial, tough), 2);
  EXPECT_EQ(Hits(trial, weak), 0);
  // The tough one dies between two hammers, so the next has to choose again and falls on the weak
  // one.
  tough->HP = 0;
  Wait(1);
  EXPECT_EQ(Hits(trial, weak), 2);
}

TEST_F(CardSkillTest, BindWindHoldsCommonEnemiesHitsTheLastAndLeavesTheDeadAlone) {
  HeroSkillTrial trial(field, "Card/BindWind");
  const Ref<Player> first = trial.AddEnemy({5, 0}), dying = trial.AddEnemy({5, 2}), last = trial.AddEnemy({9, -3}),
                    boss = trial.AddDummy({-9, 0}, Boss);
  trial.Cast();
  Wait(0.7f);
  EXPECT_FALSE(first->IsAIActive() || last->IsAIActive());
  // It dies while the skill still holds it. The skill has to finish without it, and the body must
  // still disappear, as the last check shows.
  dying->HP = 0;
  Wait(0.6f);
  // They started 5 units apart, 4 across and 3 down, so a gap below 2 proves the pull.
  EXPECT_LT(Gap(first, last), 2);
  Wait(0.3f);
  EXPECT_TRUE(first->IsAIActive() && last->IsAIActive());
  EXPECT_EQ(Hits(trial, last), 1);
  EXPECT_EQ(Lost(first) + Lost(boss), 0);
  EXPECT_NEAR(OffsetOf(boss).x, -9, 0.01);
  EXPECT_TRUE(WaitUntil([&] { return !dying->object->IsShown(); }, 1));
}

TEST_F(CardSkillTest, BindWindDoesNotWakeAnInvincibleEnemyThatWaits) {
  HeroSkillTrial trial(field, "Card/BindWind");
  const Ref<Player> waiting = trial.AddEnemy({5, 0});
  waiting->Invincible = true;
  // The AI is already off before the cast. A skill that switched on the AI of every enemy at its
  // end would fail here.
  waiting->StopAI();
  trial.Cast();
  Wait(2);
  EXPECT_FALSE(waiting->IsAIActive());
}

TEST_F(CardSkillTest, OverlappingShieldsHoldUntilTheLastEnds) {
  HeroSkillTrial trial(field, "Card/Shield");
  trial.Cast();
  Wait(2);
  trial.Cast();
  Wait(4);
  // This is 6 s after the first cast and 4 s after the second. The next check comes 5.1 s after
  // the second, so one shield lasts no longer than that, and here only the second can still be
  // holding.
  EXPECT_TRUE(trial.Hero->IsShield());
  Wait(1.1f);
  EXPECT_FALSE(trial.Hero->IsShield());
}

TEST_F(CardSkillTest, ShadowSwordsGoToTheirTargetsInTurn) {
  HeroSkillTrial trial(field, "Card/ShadowSword");
  const std::vector enemies{trial.AddDummy({3, 0}), trial.AddDummy({-3, 0}), trial.AddDummy({0, 3})};
  trial.Cast();
  Wait(3);
  // One sword per turn would share 16 hits out as 6, 5 and 5. The expected 6, 6 and 4 come from
  // two swords per turn, or from two rounds of eight that each give 3, 3 and 2.
  for (int i = 0; const int swords : {6, 6, 4}) EXPECT_EQ(Hits(trial, enemies[i++]), swords);
}

TEST_F(CardSkillTest, ShadowSwordsWithoutTargetsFlyOutwardWithTheRate) {
  HeroSkillTrial trial(field, "Card/ShadowSword");
  // It stands too far out to be chosen as a target, so only a sword that happens to fly its way
  // can hit it.
  const Ref<Player> far = trial.AddDummy({-11.5f, 0.2f});
  trial.Cast();
  Wait(3);
  EXPECT_EQ(Hits(trial, far), 1);
}

TEST_F(CardSkillTest, LightningWindsOutwardWhileTheCasterPoses) {
  HeroSkillTrial trial(field, "Card/SummonChasingThunder");
  // The points run counterclockwise. On the first eight, |x| + |y| is 4, and on the other twelve
  // it is 8.
  const Vec2 spiral[] = {{-2, 2}, {-4, 0}, {-2, -2}, {0, -4},  {2, -2},  {4, 0},  {2, 2},  {0, 4},  {-2, 6}, {-4, 4},
                         {-6, 2}, {-8, 0}, {-6, -2}, {-4, -4}, {-2, -6}, {0, -8}, {2, -6}, {4, -4}, {6, -2}, {8, 0}};
  trial.Cast();
  for (const Vec2 point : spiral) {
    const auto isThere = [&](const Ref<ChasingThunder>& strike) { return Distance(OffsetOf(strike), point) < 0.01f; };
    // Each point gets its own 0.13 s, counted from when the one before it was seen, so the order
    // and the pace are both checked.
    EXPECT_TRUE(WaitUntil([&] { return std::ranges::any_of(AllShown<ChasingThunder>(), isThere); }, 0.13f))
        << point.x << ", " << point.y;
    EXPECT_EQ(trial.Hero->ActionState, ActionState::Skill);
  }
  Wait(0.15f);
  EXPECT_EQ(trial.Hero->ActionState, ActionState::Idle);
}

TEST_F(CardSkillTest, BombsPreferABossToACrowd) {
  HeroSkillTrial trial(field, "Card/DropBomb");
  // The boss stands alone and farther away than the pair around (6, 0), so neither distance nor
  // number can explain the choice.
  const Ref<Player> crowd = trial.AddDummy({6, 0}), boss = Rooted(trial.AddDummy({-8, 0}, Boss));
  trial.AddDummy({6, 2});
  trial.Cast();
  Wait(2);
  EXPECT_EQ(Hits(trial, boss), 5);
  EXPECT_EQ(Lost(crowd), 0);
}

TEST_F(CardSkillTest, BeamsPointAwayFromTheCasterWhicheverWayItLooks) {
  for (const float side : {1, -1}) {
    HeroSkillTrial trial(field, "Card/FlashLightBeam");
    trial.Hero->LookAtTargetPos(HeroSkillTrial::Center + Vec2(side, 0));
    trial.Cast();
    Wait(0.8f);
    EXPECT_EQ(Shown<FlashLight>(), 15);
    for (const Ref<FlashLight>& beam : AllShown<FlashLight>()) {
      const Vec2 root = OffsetOf(beam) - Vec2(0, 0.5f);
      // Moving the figure 2 units along the beam's own x axis shows where the beam points. A beam
      // rooted at (0, 2) that points outward puts it at (0, 4), twice the root.
      beam->Anim->object->SetLocalPosition({2, 0});
      EXPECT_LT(Distance(OffsetOf(beam->Anim) - Vec2(0, 0.5f), root * 2), 0.01f) << side;
    }
  }
}

TEST_F(CardSkillTest, ABeamHitsEveryFifthOfASecondFromTheEntry) {
  HeroSkillTrial trial(field, "Card/FlashLightBeam");
  const Ref<Player> enemy = Rooted(trial.AddDummy({4, 0}));
  // Spawned without the card, the beam deals the plain Attack, so the blows are compared without
  // dividing by a rate.
  Spawn<FlashLight>(Template::Find("Skill/Card/LightBeam"), HeroSkillTrial::Center)->Init(trial.Hero, Attack);
  Wait(0.27f);
  EXPECT_EQ(Blows(enemy), 0);
  Wait(0.55f);
  EXPECT_EQ(Blows(enemy), 3);
  enemy->WarpPos(HeroSkillTrial::Center + Vec2(4, 4));
  Wait(0.5f);
  EXPECT_EQ(Blows(enemy), 3);
}

TEST_F(CardSkillTest, GunsTornadoesAndBoomerangsTakeTheirPositions) {
  {
    HeroSkillTrial trial(field, "Card/SummonGatlingGun");
    trial.Cast();
    const std::vector guns = AllShown<GatlingGun>();
    ASSERT_EQ(guns.size(), 5);
    EXPECT_LT(Distance(OffsetOf(guns[0]), {-2.7f, 0}) + Distance(OffsetOf(guns[2]), {0, -2.7f}), 0.01f);
  }
  {
    HeroSkillTrial trial(field, "Card/Tornado");
    trial.Cast();
    const std::vector tornadoes = AllShown<TornadoProjectile>();
    ASSERT_EQ(tornadoes.size(), 3);
    // Three tornadoes spread evenly lie 120 degrees apart, so the third is 240 from the first.
    EXPECT_FLOAT_EQ(tornadoes[2]->Degree - tornadoes[0]->Degree, 240);
  }
  HeroSkillTrial trial(field, "Card/ReflectBoomerang");
  const Ref<Player> enemy = Rooted(trial.AddDummy({0, 0.7f}));
  trial.Cast();
  EXPECT_EQ(Shown<ReflectBoomerangProjectile>(), 5);
  Wait(0.1f);
  EXPECT_EQ(Hits(trial, enemy), 5);
}

TEST_F(CardSkillTest, AnOpponentsClonesFightForItsSideAndAimAtTheHero) {
  HeroSkillTrial trial(field, "Card/ClonePartner");
  field.Stage->IsPVP = true;
  const Ref<Player> opponent = field.Stage->PVPHero = trial.AddDummy({6, 0});
  // Execute is called directly because the caster here must be the opponent, not the trial's own.
  trial.Skill->Execute(*opponent);
  Wait(0.45f);
  std::vector clones = AllShown<Player>();
  // The list of shown players also holds the hero and the opponent.
  std::erase_if(clones, [](const Ref<Player>& unit) { return !unit->IsClone; });
  ASSERT_EQ(clones.size(), 4);
  for (const Ref<Player>& clone : clones) {
    EXPECT_TRUE(clone->IsEnemy && clone->Invincible && clone->Target == trial.Hero);
    EXPECT_EQ(clone->object->Parent(), field.Stage->EnemyTeam.Get());
    EXPECT_DOUBLE_EQ(clone->MaxAtkPower, Attack * RateOf(trial));
  }
  Wait(5.8f);
  EXPECT_GT(Lost(trial.Hero), 0);
  EXPECT_TRUE(clones[0]->object->IsShown());
  Wait(0.3f);
  EXPECT_FALSE(clones[0]->object->IsShown());
}

TEST_F(CardSkillTest, ScarecrowsTakeTheBlowsAndGiveTheEnemiesBack) {
  HeroSkillTrial trial(field, "Card/SummonScareCrow");
  const Ref<Player> enemy = trial.AddEnemy({9, 0});
  trial.Cast();
  const std::vector scarecrows = AllShown<ScareCrow>();
  ASSERT_EQ(scarecrows.size(), 3);
  // For this card the rate scales the caster's entire health, not an attack value.
  EXPECT_DOUBLE_EQ(scarecrows[0]->Get<Player>()->HP, trial.Hero->EntireHP * RateOf(trial));
  Wait(8.5f);
  // This has to be an ASSERT, since the next line uses the target and must not run without one.
  ASSERT_TRUE(enemy->Target && enemy->Target->Get<ScareCrow>());
  EXPECT_GT(Lost(enemy->Target), 0);
  EXPECT_EQ(Lost(trial.Hero), 0);
  Wait(1);
  EXPECT_EQ(enemy->Target, trial.Hero);
  EXPECT_EQ(Shown<ScareCrow>(), 0);
}

}  // namespace
}  // namespace kestrune
