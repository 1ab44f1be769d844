/*
 * Checks the moves of classes, swords, forms, dragons and summons for what they do to positions,
 * states and sides as well as to health. Each trial casts a skill by its folder and name, then
 * stops the clock at chosen moments, such as between a lift and its slam, to look at the units or
 * to disturb the cast. Several tests stun, warp or change a unit halfway through, because a
 * running cast must cope with that. Others check that AI, scale and controls come back once the
 * move is over.
 */
#include "game/battle/units/Transformation.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/skills/areas/AreaEffects.h"
#include "game/skills/hero/Skill.h"
#include "game/skills/projectiles/WarriorProjectile.h"
#include "tests/game/skills/hero/HeroSkillTest.h"

namespace kestrune {
namespace {

constexpr int Boss = 2001;

using HeroMoveTest = HeroSkillTest;

TEST_F(HeroMoveTest, WithoutALivingTargetTheCasterGoesBackToIdle) {
  for (const char* folder : {"Class", "Sword", "Form"}) {
    for (const std::string& skill : HeroSkillTrial::SkillsIn(folder)) {
      HeroSkillTrial trial(field, skill);
      // The unit is still on the field but has no health left, so a search that ignored health
      // would pick it and start the move.
      trial.AddDummy({2, 0})->HP = 0;
      trial.Cast();
      EXPECT_EQ(trial.Hero->ActionState, ActionState::Idle) << skill;
    }
  }
  HeroSkillTrial trial(field, "Form/FireBreath");
  trial.Hero->TransformSkill = {trial.Skill};
  trial.Hero->UseTransformSkill(0);
  // Nobody is on the field to be hit, and the use then costs a cool time of just 0.3 s.
  EXPECT_FLOAT_EQ(trial.Hero->TransformSkillCoolTimes.at(0), 0.3f);
}

TEST_F(HeroMoveTest, TheSpinLiftsCommonEnemiesAndThrowsAllTheWayItFaces) {
  HeroSkillTrial trial(field, "Class/WhirlWind");
  const Ref<Player> common = trial.AddDummy({-2, 0}), boss = trial.AddDummy({0, -2.6f}, Boss),
                    spared = trial.AddDummy({2, 1});
  // The hero faces left, so the throw must carry everyone left, even the boss that stood straight
  // below him.
  trial.Hero->LookAtTargetPos(PlaceOf(common));
  trial.Cast();
  Wait(0.9f);
  // The common enemy hangs in the air at 2.2, while the boss has stayed at its height of -2.6.
  EXPECT_NEAR(OffsetOf(common).y, 2.2, 0.1);
  EXPECT_NEAR(OffsetOf(boss).y, -2.6, 0.1);
  // It becomes invincible after the lift but before the slam, so the check has to be made when the
  // blow falls.
  spared->Invincible = true;
  Wait(0.6f);
  EXPECT_NEAR(OffsetOf(common).x, -7, 0.2);
  EXPECT_NEAR(OffsetOf(boss).x, -5, 0.2);
  EXPECT_NEAR(common->object->LocalScale().y, common->CharacterSize, 0.01);
  EXPECT_EQ(Blows(boss), 2.5);
  EXPECT_EQ(Blows(spared), 0);
}

TEST_F(HeroMoveTest, AnInterruptedSpinNeverSlams) {
  HeroSkillTrial trial(field, "Class/WhirlWind");
  const Ref<Player> enemy = trial.AddDummy({2, 0});
  trial.Cast();
  Wait(0.6f);
  // The stun comes before the slam, which is due about 0.96 s after the cast. The enemy must also
  // get its normal scale back.
  trial.Hero->AddStun(1, 100);
  Wait(1);
  EXPECT_EQ(Lost(enemy), 0);
  EXPECT_NEAR(enemy->object->LocalScale().y, enemy->CharacterSize, 0.01);
}

TEST_F(HeroMoveTest, TwoCastersOfOneAssetKeepTheirOwnVictims) {
  HeroSkillTrial trial(field, "Class/WarriorWhirlWind");
  const Ref<Player> enemy = Rooted(trial.AddDummy({-2, 0})), opponent = trial.AddDummy({-8, 3}, 0);
  const Ref<Player> ally = Rooted(Still(field.AddAlly(1, HeroSkillTrial::Center + Vec2(-10, 3))));
  opponent->Target = ally;
  opponent->MinAtkPower = opponent->MaxAtkPower = 100;
  trial.Cast();
  Wait(0.2f);
  // Both casters use the same skill object, and the first spin is still running. Victims stored in
  // the skill itself would get mixed up between the two.
  trial.Skill->Execute(*opponent);
  Wait(1.1f);
  EXPECT_EQ(Blows(enemy), 2.5);
  // The opponent's attack is 100, and the slam is worth 2.5 attacks, which makes 250.
  EXPECT_EQ(Lost(ally), 250);
  EXPECT_EQ(Lost(opponent), 0);
}

TEST_F(HeroMoveTest, TheWizardsLightningStaysInShakenUnits) {
  HeroSkillTrial trial(field, "Class/WizardWhirlWind");
  const Ref<Player> enemy = trial.AddDummy({2, 0});
  trial.Cast();
  Wait(3);
  // The slam gives 2.5 and the lightning 2. The enemy is free to be shaken here, while the rooted
  // one in the damage table takes just the 2.5.
  EXPECT_EQ(Blows(enemy), 2.5 + 2);
}

TEST_F(HeroMoveTest, TheSpinsExtraEffectsComeAlsoWhenNobodyWasLifted) {
  const auto after = [this](const char* skill, auto check) {
    HeroSkillTrial trial(field, skill);
    // The dummy is a living target, so the cast goes ahead, but it stands too far away to be
    // lifted.
    trial.AddDummy({-11, 0});
    trial.Cast();
    Wait(1.35f);
    check();
  };
  after("Class/BerserkerWhirlWind", [this] {
    const std::vector waves = AllShown<WarriorProjectile>();
    ASSERT_EQ(waves.size(), 6);
    EXPECT_TRUE(OffsetOf(waves[0]).x < 0 && !waves[0]->Anim->IsShown());
    // The five visible waves fan out at -80, -40, 0, 40 and 80 degrees. The remainder brings a
    // turn of 280 back to -80.
    for (int i = 1; i < 6; ++i) EXPECT_NEAR(std::remainder(waves[i]->object->WorldTurn(), 360), 40 * (i - 3), 0.1);
  });
  after("Class/BattleMageWhirlWind", [this] { EXPECT_NEAR(OffsetOf(AllShown<FreezeAreaEffect>().at(0)).x, 0, 0.01); });
  after("Class/BloodMageWhirlWind", [this] { EXPECT_NEAR(OffsetOf(AllShown<FireAreaEffect>().at(0)).x, 1.5, 0.01); });
}

TEST_F(HeroMoveTest, TheCrusaderChargesTheToughestAndDragsTheOthersToIt) {
  HeroSkillTrial trial(field, "Class/CrusaderWhirlWind");
  const Ref<Player> target = trial.AddDummy({2, 0}), tough = trial.AddDummy({-6, 0}), beside = trial.AddDummy({-6, 4});
  // The current health stays as it was, so the entire health must decide who counts as the
  // toughest.
  tough->EntireHP *= 2;
  trial.Cast();
  Wait(0.6f);
  EXPECT_LT(Gap(tough, beside), 2);
  Wait(0.6f);
  EXPECT_LT(OffsetOf(trial.Hero).x, -3);
  EXPECT_EQ(Lost(target), 0);
}

TEST_F(HeroMoveTest, TheInquisitorIsAGiantForItsBuffTime) {
  HeroSkillTrial trial(field, "Class/InquisitorWhirlWind");
  trial.AddDummy({2, 0});
  trial.Cast();
  Wait(1.5f);
  EXPECT_EQ(trial.Hero->MaxAtkPower, 2.5 * Attack);
  // The buff raises just the highest attack. Rolled damage therefore spreads more widely instead
  // of shifting as a whole.
  EXPECT_EQ(trial.Hero->MinAtkPower, Attack);
  EXPECT_NEAR(trial.Hero->CharacterSize, 1.5, 0.01);
  EXPECT_EQ(trial.Hero->ActionState, ActionState::Idle);
}

TEST_F(HeroMoveTest, ABreathEndsWithTheForm) {
  HeroSkillTrial trial(field, "Form/FireBreath");
  Transformation& form = *trial.Hero->Get<Transformation>();
  form.TransformPlayer();
  ASSERT_TRUE(WaitUntil([&] { return !form.IsTransforming; }));
  const Ref<Player> enemy = Rooted(trial.AddDummy({2, 1}));
  trial.Cast();
  Wait(0.5f);
  // Ends the form by hand in the middle of the breath: the flag is cleared and the transformed
  // figure hidden. From here on the enemy must lose nothing more.
  trial.Hero->IsTransform = false;
  form.TransformCharacter->object->Hide();
  const double lost = Lost(enemy);
  Wait(1);
  EXPECT_GT(lost, 0);
  EXPECT_EQ(Lost(enemy), lost);
}

TEST_F(HeroMoveTest, PulledEnemiesWalkAgain) {
  HeroSkillTrial trial(field, "Class/KnightWhirlWind");
  trial.AddEnemy({6.5f, 0});
  trial.Cast();
  Wait(1.2f);
  // With the hero warped away from the pulled enemy, only one that walks again can reach and hurt
  // him.
  trial.Hero->WarpPos(HeroSkillTrial::Center + Vec2(-8, 0));
  EXPECT_TRUE(WaitUntil([&] { return Lost(trial.Hero) > 0; }, 8));
}

TEST_F(HeroMoveTest, TheDragonsBombBlastsOnlyThoseWithinEightUnits) {
  HeroSkillTrial trial(field, "Dragon/DragonBomb");
  const Ref<Player> near = trial.AddEnemy({7.9f, 1}), far = trial.AddEnemy({-8.1f, 1});
  // They stand about 7.96 and 8.16 units from the center, close to the edge of the blast, so a
  // single step could change the result.
  near->MoveSpeed = far->MoveSpeed = 0;
  trial.Cast();
  Wait(0.5f);
  EXPECT_TRUE(trial.Caster->Invincible && !far->IsAIActive());
  Wait(0.25f);
  EXPECT_NEAR(Blows(near), 1.8, 0.001);
  EXPECT_TRUE(near->IsStun() && Lost(far) == 0 && far->IsAIActive());
}

TEST_F(HeroMoveTest, InTheArenaADragonStaysWhereItIsAndCastsForItsSide) {
  for (const std::string& skill : HeroSkillTrial::SkillsIn("Dragon")) {
    HeroSkillTrial trial(field, skill);
    field.Stage->IsPVP = true;
    const Ref<Player> opponent = field.Stage->PVPHero = trial.AddDummy({-4, 0}, 0);
    Player& dragon = *trial.Caster;
    // The trial's dragon starts on the hero's team. It has to leave the team's list, its follower
    // role and its follow target before the cast, or it would not act for the other side.
    std::erase(field.Stage->myTeamList, trial.Caster);
    dragon.IsEnemy = true;
    dragon.IsFollower = dragon.IsLocalDragon = false;
    dragon.FollowTarget = nullptr;
    dragon.PlayerSection = field.Section;
    dragon.WarpPos(HeroSkillTrial::Center + Vec2(-6, -0.5f));
    trial.Cast();
    Wait(0.3f);
    // Both sides are booleans: the shock wave must have moved the dragon to the right by now, and
    // every other skill must not.
    EXPECT_EQ(OffsetOf(&dragon).x > -5.9f, skill == "Dragon/DragonShockWave") << skill;
    EXPECT_TRUE(WaitUntil([&] { return Lost(trial.Hero) > 0; }, 4)) << skill;
    EXPECT_EQ(Lost(opponent), 0) << skill;
  }
}

TEST_F(HeroMoveTest, ASummonFreezesTheBattleAndTakesSharesOfHealth) {
  for (const auto& [skill, blowTime] :
       {std::pair{"Summon/SummonAncientDragon", 6.8f}, {"Summon/SummonDragonLaser", 5}}) {
    HeroSkillTrial trial(field, skill);
    // With critical hits at 100, the boss must still lose exactly 70% of its health, so the share
    // must not be raised by them.
    trial.Hero->CRI = 100;
    const Ref<Player> first = trial.AddEnemy({8, 0}), second = trial.AddEnemy({-2, 0}),
                      boss = trial.AddDummy({-9, 0}, Boss);
    trial.Cast();
    Wait(blowTime - 0.1f);
    EXPECT_TRUE(root->JoyStick->Locked && trial.Hero->Invincible && first->Invincible && !first->IsAIActive());
    EXPECT_LT(OffsetOf(first).x, 6);
    // The first look came 0.1 s before the blow, and this wait ends 0.15 s after it.
    Wait(0.25f);
    EXPECT_TRUE(first->IsDead() && second->IsDead());
    EXPECT_NEAR(Lost(boss) / boss->EntireHP, 0.7, 0.001);
    Wait(0.6f);
    EXPECT_FALSE(root->JoyStick->Locked || trial.Hero->Invincible || boss->Invincible);
  }
}

}  // namespace
}  // namespace kestrune
