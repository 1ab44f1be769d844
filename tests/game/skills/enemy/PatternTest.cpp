/*
 * Casts enemy skills in open ground and checks what goes with their blows: summoned units, pushes,
 * stuns, invincibility, cooldowns and what is left when the caster goes. Most tests place a still
 * caster with Cast, which also starts the skill, then Wait to a moment just before or after a
 * change and read the units' state. Positions count from the clearing's centre, where the hero
 * stands. Some tests let a unit's own AI run instead, to see which skill it chooses. Where one
 * test casts several times, it returns the caster to the pool between rounds so that they do not
 * mix.
 */
#include "game/battle/stage/CustomEnemySpawner.h"
#include "game/battle/units/Projectile.h"
#include "game/data/records/CharacterData.h"
#include "game/skills/enemy/orc/OrcWizardClone.h"
#include "game/skills/enemy/smith/WaterTank.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/objects/BattleMageThunder.h"
#include "game/skills/objects/DragonEye.h"
#include "game/skills/objects/Tentacle.h"
#include "game/skills/projectiles/BulletSpawner.h"
#include "game/skills/weapons/TrapProjectile.h"
#include "tests/game/skills/SkillTest.h"

namespace kestrune {

namespace {

class EnemyPattern : public SkillTest {
 protected:
  // The enemies of the section that came after the caster.
  std::vector<Ref<Player>> Summoned() const {
    // The caster must be the first enemy of the section: the first entry is skipped unseen, and an
    // empty list would make the range invalid. The result is a copy, so a test can go on reading
    // units that die or leave the list later.
    return {field.Section->EnemyList.begin() + 1, field.Section->EnemyList.end()};
  }
  // Gives places in the same frame as PositionsOf, so that ExpectNear can compare them with
  // offsets from the hero's spot.
  static std::vector<Vec2> Offsets(const std::vector<Ref<Player>>& units) {
    std::vector<Vec2> offsets;
    for (const Ref<Player>& unit : units) offsets.push_back(PlaceOf(unit) - Clearing::Center);
    return offsets;
  }
};

TEST_F(EnemyPattern, EveryOneIsCarriedBySomebodyAndEndsAtOnceOrSoonWithoutATarget) {
  for (const std::string& path : Clearing::SkillPaths("Skill/Enemy")) {
    const Skill& skill = *DataAsset::Load<Skill>(path);
    // A CarrierOf result of -1 means that no character has the skill. Checking it first stops the
    // test before AddCarrier needs a carrier.
    ASSERT_NE(Clearing::CarrierOf(skill), -1) << path;
    const Ref<Player> caster = Still(clearing.AddCarrier(skill, At(11, 20)));
    caster->Target = nullptr;
    Clearing::Cast(skill, *caster);
    EXPECT_TRUE(WaitUntil([&] { return caster->ActionState != ActionState::Skill; }, 12)) << path;
    ReturnToPool(caster->object);
    // One hero goes through all the skills in turn, so his health is refilled to keep the damage
    // from adding up.
    hero->HP = hero->EntireHP;
  }
}

TEST_F(EnemyPattern, ABossCastsFromItsTreeAndFightsOnAfterwards) {
  const Ref<Player> king = field.AddEnemy(2002, At(8));
  // The first skill is ready and the second is 100 seconds away, so the tree can only choose the
  // first. King is not made still, as his tree has to act.
  king->SkillCoolTimes = {0, 100};
  ASSERT_TRUE(WaitUntil([&] { return Shown<Projectile>() == 3; }, 1));
  EXPECT_GT(king->SkillCoolTimes[0], 13);
  EXPECT_TRUE(WaitUntil([&] { return king->ActionState == ActionState::Attack; }));
}

TEST_F(EnemyPattern, TheGoblinKingsWaveHurtsItsTarget) {
  const Ref<Player> king = Still(field.AddEnemy(2002, At(6)));
  king->Target = hero;
  Clearing::Cast(*king->Skill.at(1), *king);
  EXPECT_TRUE(WaitUntil([&] { return hero->HP < hero->EntireHP && king->ActionState != ActionState::Skill; }, 2));
  // The skill must leave the animation at normal speed when it ends.
  EXPECT_EQ(king->SkeletonAnim()->TimeScale, 1);
}

TEST_F(EnemyPattern, LaserClonesStayInsideALowField) {
  constexpr float HalfHeight = 11;
  // The borders are moved to 11 above and below the centre, and the posts of the clones have to
  // respect them.
  field.Section->BorderUp->SetWorldPosition(At(0, HalfHeight));
  field.Section->BoderDown->SetWorldPosition(At(0, -HalfHeight));
  hero->Invincible = true;
  for (int cast = 0; cast < 6; ++cast) {
    const Ref<Player> wizard = Cast("OrcWizardLaser", 6);
    Wait(3.2f);
    EXPECT_GE(Shown<OrcWizardClone>(), 3);
    for (const Vec2 post : PositionsOf<OrcWizardClone>()) EXPECT_LE(std::abs(post.y), HalfHeight);
    ReturnToPool(wizard->object);
  }
}

TEST_F(EnemyPattern, ACastWithoutATargetShortensOnlyItsOwnCooldown) {
  const Ref<Player> archer = Still(field.AddEnemy(50011, At(5)));
  // The view is moved 100 away from hero and archer, which leaves the archer without a target for
  // the cast.
  field.Watch(At(0, 100), 5);
  Wait(3);
  archer->UseSkill(1);
  EXPECT_EQ(archer->SkillCoolTimes[1], 0.5f);
  // The other skill must keep its own, longer wait. Writing 0.5 to both cooldowns would fail here.
  EXPECT_GT(archer->SkillCoolTimes[0], 0.6f);
}

TEST_F(EnemyPattern, AWarnedBlowCanBeDodged) {
  for (const char* name :
       {"DragonEyeLaser", "ReaperDeathScythe", "GorillaCrash", "TrollDash", "SummonBoneThorn", "TankCannon"}) {
    hero->WarpPos(At(0));
    const Ref<Player> caster = Cast(name, 6);
    // PatternTable puts the first hits of these six between 2.12 and 2.7 seconds. Leaving after 1
    // second is therefore early enough, and the 4.5 seconds in total outlast the blows.
    Wait(1);
    hero->WarpPos(At(0, 6));
    Wait(3.5f);
    EXPECT_EQ(Lost(hero), 0) << name;
    ReturnToPool(caster->object);
  }
}

TEST(SkillKit, AConeEndsAtItsReachAndAngleAndLeavesOutItsApex) {
  // The 30 degrees count to each side of the axis, here the direction from the apex to (3, 0). The
  // edge of the angle is tested just inside and just outside it, while a point at exactly the
  // reach of 15 is already out.
  EXPECT_TRUE(IsInCone({}, {3, 0}, AtAngle(30) * 14.9f, 15, 30));
  EXPECT_FALSE(IsInCone({}, {3, 0}, AtAngle(-30.2f) * 5, 15, 30));
  EXPECT_FALSE(IsInCone({}, {3, 0}, {15, 0}, 15, 30));
  EXPECT_FALSE(IsInCone({}, {3, 0}, {}, 15, 30));
}

TEST_F(EnemyPattern, TheGolemIsSafeInTheAirPushesItsOwnSideAndLiesStunned) {
  const Ref<Player> golem = Cast("GolemEarthQuake", 8), slime = StillEnemy(At(2));
  // The landing hits at about 4.87 seconds, so the golem is still in the air now and down again a
  // second later.
  Wait(4.5f);
  EXPECT_TRUE(golem->Invincible);
  Wait(1);
  // The slime is on the golem's side and is pushed more than 4 units, although such a blow costs
  // its own side no health.
  EXPECT_GT(PlaceOf(slime).x, At(6).x);
  EXPECT_FALSE(golem->Invincible);
  EXPECT_NEAR(golem->StunTime, 4.9f, 0.2f);
}

TEST_F(EnemyPattern, HealsAreWholeSharesAlsoBeyond32Bits) {
  const Ref<Player> golem = Cast("GolemHeal", 8);
  golem->HP = 1;
  golem->EntireHP = 1e12;
  hero->HP = 1000;
  Cast("Heal", 0);
  Wait(1);
  // Two heals of 4 percent of 1e12 give 8e10, far above what 32 bits hold. The tolerance of 1e4
  // swallows the starting health of 1.
  EXPECT_NEAR(golem->HP, 2 * 0.04 * 1e12, 1e4);
  // Three heals of 2000, each a fifth of his 10,000.
  EXPECT_EQ(hero->HP, 1000 + 3 * 2000);
  // A potion heals half of the full health.
  hero->EntireHP = 1e12 + 1;
  field.Stage->HealHero();
  // Half of 1e12 + 1 is 5e11 + 0.5, and the half point is dropped before it is added to the 7000.
  EXPECT_EQ(hero->HP, 7000 + 5e11);
}

TEST_F(EnemyPattern, ADashGoesAsFarAtEveryFrameRate) {
  hero->Invincible = true;
  for (const float rate : {30.0f, 60.0f, 120.0f}) {
    const Ref<Player> troll = Cast("TrollDash", 10);
    // The world is stepped by hand because the frame length is what varies. Each rate covers the
    // same 3.3 seconds, in about 99, 198 or 396 frames.
    for (int i = 0; i < rate * 3.3f; ++i) world.Step(1 / rate);
    EXPECT_NEAR(At(10).x - PlaceOf(troll).x, 15, 1) << rate;
    ReturnToPool(troll->object);
  }
}

TEST_F(EnemyPattern, TheGustPushesAndStunsWithoutHurting) {
  Cast("KnockbackWind", 3);
  // There is no wait before these checks: stun and push take effect within the cast itself.
  EXPECT_EQ(hero->StunTime, 0.5f);
  EXPECT_EQ(Vec2(hero->knockbackDestPos), At(-5));
  EXPECT_EQ(Lost(hero), 0);
}

TEST_F(EnemyPattern, TheArmyStandsOnTheTrollsLeftAndHoldsTheSection) {
  Cast("TrollCallArmy", -5);
  ASSERT_TRUE(WaitUntil([&] { return !Summoned().empty(); }, 2.1f));
  // A half circle of radius 4 around the troll at -5, in steps of 45 degrees. The second place is
  // -5 - 4 * 0.707 = -7.83 across and 2.83 up.
  ExpectNear(Offsets(Summoned()), {{-5, 4}, {-7.83f, 2.83f}, {-9, 0}, {-7.83f, -2.83f}, {-5, -4}});
}

TEST_F(EnemyPattern, SkeletonsRiseAroundTheTargetAndAreSafeUntilTheyWake) {
  Cast("SummonSkeleton", 8);
  Wait(1.6f);
  // Here the half circle has a radius of 5 and is centred on the hero, on the side away from the
  // caster.
  ExpectNear(Offsets(Summoned()), {{0, 5}, {-3.54f, 3.54f}, {-5, 0}, {-3.54f, -3.54f}, {0, -5}});
  for (const Ref<Player>& raised : Summoned()) EXPECT_TRUE(raised->Invincible && !raised->IsAIActive());
  Wait(0.4f);
  for (const Ref<Player>& raised : Summoned())
    EXPECT_TRUE(!raised->Invincible && raised->IsAIActive() && raised->Target == hero);
}

TEST_F(EnemyPattern, SkeletonsThatHaveNotWokenFallWithTheirLord) {
  const Ref<Player> lord = Cast("SummonSkeleton", 8);
  // They rise one after another: three are up at this moment, and five by 1.6 seconds.
  Wait(0.68f);
  const std::vector<Ref<Player>> raised = Summoned();
  ASSERT_EQ(raised.size(), 3u);
  ReturnToPool(lord->object);
  Wait(0.1f);
  for (const Ref<Player>& skeleton : raised) EXPECT_TRUE(skeleton->IsDead());
}

TEST_F(EnemyPattern, SummoningThornsStunsTheCasterOnce) {
  const Ref<Player> lord = Cast("SummonBoneThorn", 8, 5);
  Wait(3.55f);
  // A stun added up over several thorns would be well above 4.
  EXPECT_NEAR(lord->StunTime, 4, 0.1f);
}

TEST_F(EnemyPattern, SicklesLieAroundTheTargetAndGoWithTheReaper) {
  // The circle is measured from the hero, so the scythe's hits must not push him off the centre.
  Firm(hero);
  const Ref<Player> reaper = Cast("ReaperDeathScythe", 6);
  Wait(6);
  // Four places at a distance of 6, at 90, 170, 250 and 330 degrees: steps of 80.
  ExpectNear(PositionsOf<TrapProjectile>(), {{0, 6}, {-5.91f, 1.04f}, {-2.05f, -5.64f}, {5.2f, -3}});
  reaper->KillSelf();
  Wait(0.1f);
  EXPECT_EQ(Shown<TrapProjectile>(), 0);
}

TEST_F(EnemyPattern, ClonesFightWithSixTenthsForSixSecondsAndHoldUpNoSection) {
  for (const char* name : {"CloneReaperDragon", "CloneGuildBoss"}) {
    const Ref<Player> boss = Cast(name, 6);
    std::vector<Ref<Player>> clones;
    // Clones are missing from the section's enemy list, as checked below, so they have to be
    // collected from the whole world.
    world.ForEach<Player>([&](Player& unit) {
      if (unit.IsClone) clones.emplace_back(&unit);
    });
    Wait(0.37f);
    // They stand 4 to either side of the boss and 3 above him. Their power of 60 is six tenths of
    // his 100.
    ExpectNear(Offsets(clones), {{2, 3}, {10, 3}});
    EXPECT_NEAR(clones.at(0)->MaxAtkPower, 60, 0.01);
    EXPECT_TRUE(clones[0]->Invincible && !std::ranges::count(field.Section->EnemyList, clones[0]));
    ReturnToPool(boss->object);
    // The boss has gone, yet the clones stay. They are still there 6.27 seconds after the cast and
    // have vanished by 6.57.
    Wait(5.9f);
    EXPECT_GT(Lost(hero), 0);
    EXPECT_TRUE(clones[0]->object->IsShown());
    Wait(0.3f);
    EXPECT_FALSE(clones[0]->object->IsShown());
  }
}

TEST_F(EnemyPattern, TurretsAreLevelTenAndTheFirstStandsRightOfTheTarget) {
  Cast("SummonBulletSpawner", -5);
  ASSERT_EQ(Shown<BulletSpawner>(), 2);
  EXPECT_EQ(Summoned()[0]->CharacterLevel, 10);
  ExpectNear({Offsets(Summoned())[0]}, {{8, 0}});
}

TEST_F(EnemyPattern, TheSummonedAllyFightsInvincibleAndIsGoneAfter31Seconds) {
  const Ref<Player> foe = StillEnemy(At(5));
  Cast("SummonStageBoss", 0);
  const Ref<Player> ally = field.Stage->MyTeam->Children().back()->Get<Player>();
  Wait(31);
  ASSERT_TRUE(ally);
  EXPECT_TRUE(ally->Invincible && !ally->IsEnemy);
  EXPECT_GT(Lost(foe), 0);
  Wait(0.4f);
  // Here the Ref itself turns empty, unlike the clones, which can still be asked whether they are
  // shown.
  EXPECT_FALSE(ally);
}

TEST_F(EnemyPattern, TentaclesComeAsARingAndInPairs) {
  hero->Invincible = true;
  const Ref<Player> kraken = Cast("KrakenTentacleHell", 6), onRing = Still(field.AddAlly(4, At(10.5f)));
  Wait(2.6f);
  EXPECT_EQ(Lost(onRing), 50);
  // Five form the ring, and three pairs have followed by now.
  EXPECT_EQ(Shown<Tentacle>(), 5 + 3 * 2);
  Wait(8.7f);
  EXPECT_EQ(Shown<Tentacle>(), 0);
  EXPECT_EQ(kraken->ActionState, ActionState::Idle);
}

TEST_F(EnemyPattern, TheSmithsStormHasSevenStrokesInItsSecondRingAndStunsHim) {
  const Ref<Player> smith = Cast("BlackSmithThunderStorm", 0, 2);
  Wait(3.4f);
  const std::vector<Vec2> strokes = PositionsOf<BattleMageThunder>();
  ASSERT_EQ(strokes.size(), 7u);
  // 306 is six steps of 51 degrees, which is 360 / 7 without its fraction. Exact sevenths would
  // put this stroke at 308.6 degrees, about 0.34 away and outside the 0.05 allowed. Vec3(0, 2) is
  // the smith's own offset.
  EXPECT_EQ(
      std::ranges::count_if(strokes, [](Vec2 at) { return Distance(at, Vec3(0, 2) + AtAngle(306) * 7.5f) < 0.05f; }),
      1);
  Wait(2.3f);
  EXPECT_GT(smith->StunTime, 4.5f);
  EXPECT_FALSE(smith->IgnoreKnockback);
}

TEST_F(EnemyPattern, EachTankIsSmashedOnce) {
  const Ref<Template> source = Template::Find("Stage/WaterTank");
  const Ref<WaterTank> first = source->Make<WaterTank>(), second = source->Make<WaterTank>();
  for (const Ref<WaterTank>& tank : {first, second}) tank->object->SetWorldPosition(At(8, 15));
  Cast("DestroyPoisonTank", 5, 15);
  Wait(1.5f);
  // Both tanks lie on one spot, so a blow by area would break the two together. Each cast has to
  // claim a single tank.
  EXPECT_TRUE(first->IsDestroyed && !second->IsDestroyed);
  Cast("DestroyPoisonTank", 5, 15);
  Wait(1.5f);
  EXPECT_TRUE(second->IsDestroyed);
  // With no tank left, the skill ends within the cast.
  EXPECT_EQ(Cast("DestroyPoisonTank", 5, 15)->ActionState, ActionState::Idle);
}

TEST_F(EnemyPattern, TheGuildLaserHoldsTimeAndThePlayerUntilItsBeams) {
  // The still hero's AI is off. It has to run first, or its pause and return could not be seen.
  hero->StartAI();
  const Ref<Player> boss = Cast("GuildBossDragonLaser", 8);
  Wait(4.2f);
  EXPECT_TRUE(Time::Scale() == 0 && boss->Invincible && !hero->IsAIActive() && !root->HUD->SkillUI->IsShown());
  Wait(0.4f);
  EXPECT_TRUE(Time::Scale() == 1 && !boss->Invincible && hero->IsAIActive() && root->HUD->SkillUI->IsShown());
}

TEST_F(EnemyPattern, TheBreathPushesAwayFromTheDragon) {
  Cast("GuildDragonFire", -8);
  Wait(1.9f);
  EXPECT_GT(PlaceOf(hero).x, At(5).x);
}

TEST_F(EnemyPattern, MeteorsFallOnTheCrowdAlsoAfterTheDragonHasGone) {
  const Ref<Player> one = Still(field.AddAlly(4, At(0, 12))), other = Still(field.AddAlly(4, At(2, 12)));
  const Ref<Player> dragon = Cast("GuildDragonMeteor", 8);
  Wait(1.5f);
  // The dragon leaves before the first impact at 2 seconds, so the meteors must not depend on
  // their caster.
  ReturnToPool(dragon->object);
  Wait(1);
  EXPECT_EQ(Lost(hero), 0);
  // The sum leaves open how the hits are shared between the two.
  EXPECT_EQ(Lost(one) + Lost(other), 200);
}

TEST_F(EnemyPattern, TheArrowRainTakesThreeOpponentsInView) {
  field.Watch(At(0), 10);
  std::vector<Ref<Player>> allies;
  // The ally at 20 is out of view. Of the others, hero, 2 and 4 fill the three places, so the one
  // at -2 is spared although it is near.
  for (const float y : {20.0f, 2.0f, 4.0f, -2.0f}) allies.push_back(Still(field.AddAlly(4, At(0, y))));
  Wait(2);
  Cast("ArrowRain", 4);
  EXPECT_EQ((std::vector{Lost(hero), Lost(allies[0]), Lost(allies[1]), Lost(allies[2]), Lost(allies[3])}),
            (std::vector<double>{100, 0, 100, 100, 0}));
}

// --- The nodes of the smith and of the eye

TEST_F(EnemyPattern, TheSmithThrowsFromAfarAndSwingsFromNear) {
  const Ref<Player> smith = Still(field.AddEnemy(2013, At(9.5f)));
  smith->StartAI();
  ASSERT_TRUE(WaitUntil([&] { return smith->SkeletonAnim()->Current() == "attack2"; }, 2));
  EXPECT_NEAR(Gap(smith, hero), 7.5f, 0.3f);
  ASSERT_TRUE(WaitUntil([&] { return Lost(hero) == 100; }, 2));
  EXPECT_NEAR(Distance(hero->knockbackDestPos, At(0)), 3.5f, 0.01f);
  Wait(0.3f);
  // Putting the hero 2.9 from the smith makes him change from the throw, "attack2", to the swing,
  // "attack".
  hero->WarpPos(PlaceOf(smith) - Vec2{2.9f, 0});
  EXPECT_TRUE(WaitUntil([&] { return smith->SkeletonAnim()->Current() == "attack"; }, 3));
}

TEST_F(EnemyPattern, TheEyeCallsBelieversFromItsSecondCallOnAndHidesBehindThem) {
  // The eye fires lasers for many seconds before it hides, and the hero has to live through them.
  hero->HP = hero->EntireHP = 1e9;
  // The spawner gets one entry with a spawn point, so that the believers have a place to appear.
  field.Section->Spawners.front()->SpawnData.emplace_back().spawnPoint = field.Section->CenterPos;
  const Ref<Player> eye = field.AddEnemy(2014, At(8));
  DragonEye& mind = *eye->Get<DragonEye>();
  Wait(1);
  EXPECT_EQ(mind.SummonCount, 1);
  EXPECT_TRUE(Summoned().empty());
  ASSERT_TRUE(WaitUntil([&] { return eye->ActionState == ActionState::Skill; }));
  EXPECT_GT(mind.LaserDelay, 11.9f);

  ASSERT_TRUE(WaitUntil([&] { return eye->Invincible; }, 20));
  const std::vector<Ref<Player>> believers = Summoned();
  ASSERT_EQ(believers.size(), 4u);
  for (const Ref<Player>& believer : believers) {
    Wait(0.2f);
    // This is checked before each kill, so even one living believer must keep the shield up. The
    // delay to the next call stays above 14.9 through these 0.8 seconds instead of running down.
    EXPECT_TRUE(eye->Invincible && mind.Shield->IsShown() && mind.SummonDelay > 14.9f);
    believer->KillSelf();
  }
  Wait(0.1f);
  EXPECT_FALSE(eye->Invincible);
}

}  // namespace

}  // namespace kestrune
