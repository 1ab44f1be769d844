/*
 * Spawns single skill objects (areas, projectiles, weapons, tentacles, bombs) in open ground and
 * checks what they do to the units around them as simulated time passes. Most tests build a
 * one-component template through Make, start the thing with its own call such as SetDir or
 * StartMove, let Wait run the world, then compare damage, positions and status. The usual power is
 * 100, so a loss of 300 reads as three full hits. Moments and distances are chosen close to the
 * change under test, so altering a speed, a lifetime or a wait usually means working out the
 * expected numbers again.
 */
#include "engine/draw/Camera.h"
#include "game/skills/areas/AreaEffect.h"
#include "game/skills/kit/Geometry.h"
#include "game/skills/objects/BlackWizardTentacle.h"
#include "game/skills/objects/BloodMageSoul.h"
#include "game/skills/objects/Bombs.h"
#include "game/skills/objects/ShockWaveDragon.h"
#include "game/skills/objects/Tentacle.h"
#include "game/skills/projectiles/BlackholeProjectile.h"
#include "game/skills/projectiles/BulletSpawner.h"
#include "game/skills/projectiles/ChasingProjectile.h"
#include "game/skills/projectiles/ColdBeamProjectile.h"
#include "game/skills/projectiles/InquisitorProjectile.h"
#include "game/skills/projectiles/IronBallProjectile.h"
#include "game/skills/projectiles/ReflectBoomerangProjectile.h"
#include "game/skills/projectiles/ReflectionProjectile.h"
#include "game/skills/projectiles/TornadoProjectile.h"
#include "game/skills/weapons/BigSword.h"
#include "game/skills/weapons/ScareCrow.h"
#include "game/skills/weapons/ShieldProjectile.h"
#include "tests/game/skills/SkillTest.h"

namespace kestrune {

namespace {

class FieldObject : public SkillTest {
 protected:
  // A round thing with that component, whose figure is named Look.
  template <class T>
  Ref<T> Make(const char* component, Vec2 position, float radius = 0.5f, const char* figure = "effects/shot_fire") {
    // The counter is static and outlives a single test, so no two calls in one run share a path
    // and Find cannot return a template made for another thing.
    const std::string path = fmt::format("Test/Thing{}", ++made);
    // The component text is pasted in as raw JSON beside "use" and "with", so it must be a
    // complete "Name": {...} pair without outer braces. Doubled braces are fmt's way to write
    // literal ones.
    ContentFiles::Put(
        "templates/" + path + ".json",
        fmt::format(R"({{"use": "Skill/Missile", "with": {{"radius": {}, "figure": "{}", "animation": ""}}, {}}})",
                    radius, figure, component));
    return Spawn<T>(Template::Find(path), position);
  }
  // The area lies 5 to the right of the hero with a radius of 2, so a unit at At(4) or At(6) is
  // inside and one at At(-5) is well outside.
  Ref<AreaEffect> Area(const char* component, float seconds = 5) {
    const Ref<AreaEffect> area = Make<AreaEffect>(component, At(5), 2);
    area->Initialize(hero, 100, seconds);
    area->SetAnimation();
    return area;
  }
  // Being firm keeps a foe on its spot when it is hit, so later hits meet it at the same distance.
  // Tests that need a foe to be carried or pushed use StillEnemy instead.
  Ref<Player> Foe(float x, float y = 0) { return Firm(StillEnemy(At(x, y))); }
  // Gone means hidden, not destroyed: tests go on reading fields of a thing after this holds, such
  // as the boomerang's ReflectCount.
  static bool IsGone(const Component& thing) { return !thing.object->IsShown(); }

  static inline int made = 0;
};

// --- Areas

TEST_F(FieldObject, AnAreaHitsOnEntryAndEveryTickAndTwiceAsOftenAfterAQuickReturn) {
  const Ref<Player> foe = Foe(5), safe = Foe(5, 1.5f);
  // It stands 1.5 from the centre, within the radius of 2, so only its invincibility can explain
  // that it loses nothing.
  safe->Invincible = true;
  Area(R"("AreaEffect": {"AnimObject": "Look"})");
  Wait(1.7f);
  EXPECT_EQ(Lost(foe), 300);
  EXPECT_EQ(Lost(safe), 0);
  foe->WarpPos(At(10));
  Wait(0.1f);
  foe->WarpPos(At(5));
  Wait(1);
  // The first 1.7 seconds brought three hits. After 0.1 seconds outside, a single second brings
  // three more.
  EXPECT_EQ(Lost(foe), 600);
}

TEST_F(FieldObject, AWebSlowsUntilItIsLeftOrGone) {
  const Ref<Player> leaver = Foe(4), stayer = Foe(6);
  const Ref<AreaEffect> web = Area(R"("SpiderWeb": {"AnimObject": "Look"})", 1);
  Wait(0.2f);
  EXPECT_EQ(leaver->MoveSpeed, leaver->OriginMoveSpeed * 0.5f);
  leaver->WarpPos(At(-5));
  Wait(0.1f);
  EXPECT_EQ(leaver->MoveSpeed, leaver->OriginMoveSpeed);
  // This makes 1.5 seconds since the web began, past its one second. The stayer never walked out,
  // so its speed has to be given back by the web's own end.
  Wait(1.2f);
  EXPECT_TRUE(IsGone(*web));
  EXPECT_EQ(stayer->MoveSpeed, stayer->OriginMoveSpeed);
}

TEST_F(FieldObject, WhoLeavesFireBurnsFiveTimesForHalf) {
  const Ref<Player> foe = Foe(5);
  Area(R"("FireAreaEffect": {"AnimObjectList": ["Look"]})");
  Wait(0.5f);
  foe->WarpPos(At(-5));
  Wait(3);
  // One hit of 100 while inside, then five burns of 50 after leaving, make 350.
  EXPECT_EQ(Lost(foe), 100 + 5 * 50);
}

TEST_F(FieldObject, FrostFreezes) {
  const Ref<Player> foe = Foe(5);
  Area(R"("FreezeAreaEffect": {"AnimObject": "Look"})");
  ASSERT_TRUE(WaitUntil([&] { return foe->IsFreeze; }, 5));
  EXPECT_EQ(foe->FreezeDamage, 50);
}

TEST_F(FieldObject, ADangerZoneDrivesOutOnlyAHeroThatFightsByItself) {
  Make<Component>(R"("AvoidingArea": {})", At(0), 2);
  Wait(0.1f);
  EXPECT_FALSE(hero->OnAvoidAction());
  // The fixture's constructor switches AutoCombat off, which is why the first check finds no wish
  // to leave.
  root->HUD->AutoCombat = true;
  Wait(0.1f);
  EXPECT_TRUE(hero->OnAvoidAction());
}

// --- Projectiles

TEST_F(FieldObject, ABlackHolePullsGrindsAndBlastsButLeavesElites) {
  // Foe and elite both stand 4 away from the hole, so distance cannot be what spares the elite.
  const Ref<Player> foe = Foe(9), elite = Still(field.AddEnemy(26, At(5, 4)));
  const auto hole =
      Make<BlackholeProjectile>(R"("BlackholeProjectile": {"Anim": "Look", "speed": 0, "maxLifeTime": 1.1})", At(5));
  hole->SetDir(hero, 100, At(9), 0);
  Wait(1.2f);
  EXPECT_NEAR(PlaceOf(foe).x, At(5).x, 0.1f);
  EXPECT_EQ(Lost(foe), 500);
  // The hole's 1.1 seconds end just before the first count of 500. The blast then adds 200, twice
  // the given power.
  Wait(0.4f);
  EXPECT_EQ(Lost(foe), 700);
  EXPECT_EQ(Lost(elite), 0);
  EXPECT_TRUE(IsGone(*hole));
}

TEST_F(FieldObject, AChasingSwordHitsOnceAPassAndMovesOnFromTheDead) {
  const Ref<Player> first = Foe(6), second = Foe(-6, 6);
  // With 50 health the first target dies from one hit of 100, which forces the sword to go on to
  // the second.
  first->HP = 50;
  const auto sword = Make<ChasingProjectile>(R"("ChasingProjectile": {})", At(0), 0.8f);
  sword->SetTargetList({first, second});
  sword->SetHoming(hero, 100, first);
  Wait(0.1f);
  EXPECT_TRUE(field.Stage->TargetMarks.contains(first.Get()));
  ASSERT_TRUE(WaitUntil([&] { return IsGone(*sword); }, 3));
  EXPECT_TRUE(first->IsDead());
  EXPECT_EQ(Lost(second), 200);
  // The mark on a target must not outlast the sword that set it.
  EXPECT_TRUE(field.Stage->TargetMarks.empty());
}

TEST_F(FieldObject, AColdBeamPassesThroughTheFrozenAndFreezesTheNext) {
  const Ref<Player> frozen = Foe(3), next = Foe(6), last = Foe(9);
  frozen->AddFreeze(3, 0, hero);
  Make<ColdBeamProjectile>(R"("ColdBeamProjectile": {"speed": 12})", At(0))->SetDir(hero, 100, At(9), 0);
  Wait(1);
  // A time below 3 shows that the old freeze went on running and was not renewed. At speed 12 the
  // beam could reach the last foe, 9 away, in 0.75 seconds, so it was stopped by the one before.
  EXPECT_LT(frozen->FreezeTime, 3);
  EXPECT_GT(next->FreezeTime, 7);
  EXPECT_FALSE(last->IsFreeze);
}

TEST_F(FieldObject, AnIronBallGainsOneUnitOfSpeedEachSecond) {
  const auto ball = Make<IronBallProjectile>(R"("IronBallProjectile": {"speed": 3})", At(0));
  ball->SetDir(hero, 100, At(9), 0);
  Wait(2);
  // Speed 3 for 2 seconds gives 6, and a gain of 1 per second adds 1 * 2 * 2 / 2 = 2, so the ball
  // is at 8.
  ExpectNear(PositionsOf<IronBallProjectile>(), {{3 * 2 + 2, 0}});
}

TEST_F(FieldObject, ABoomerangBouncesFiveTimesAndComesBack) {
  const Ref<Player> foe = Foe(3);
  field.Watch(At(0), 10);
  Wait(2);
  const auto boomerang =
      Make<ReflectBoomerangProjectile>(R"("ReflectBoomerangProjectile": {"Animation": "Look", "speed": 20})", At(0));
  boomerang->SetDir(hero, Vec3(1, 0), 100);
  ASSERT_TRUE(WaitUntil([&] { return IsGone(*boomerang); }));
  EXPECT_EQ(boomerang->ReflectCount, 5);
  // Six passes of 100: the first leg, and one more after each of the five bounces.
  EXPECT_EQ(Lost(foe), 600);
}

TEST_F(FieldObject, AReflectingShotStaysOnTheScreen) {
  field.Watch(At(0), 10);
  Wait(2);
  const auto shot = Make<ReflectionProjectile>(R"("ReflectionProjectile": {"speed": 10})", At(0));
  shot->SetDir(hero, 0, At(1), 0);
  Wait(1.5f);
  // Flying straight, the shot would be 15 to the right by now. Being left of -2 proves that it
  // turned back.
  EXPECT_LT(shot->object->WorldPosition().x, At(-2).x);
  EXPECT_FALSE(shot->IsCollidingWithViewportBorder());
}

TEST_F(FieldObject, ATornadoHitsOnItsWayOutAndBack) {
  const Ref<Player> foe = Foe(3.5f, 0.5f);
  const auto tornado = Make<TornadoProjectile>(R"("TornadoProjectile": {"MaxLifeTime": 1})", At(0));
  tornado->SetTargetPos(hero, 100);
  Wait(0.9f);
  EXPECT_LT(Distance(tornado->object->WorldPosition(), At(7, 1.5f)), 0.21f);
  Wait(0.6f);
  EXPECT_TRUE(IsGone(*tornado));
  EXPECT_EQ(Lost(foe), 200);
}

TEST_F(FieldObject, TheInquisitorsOrbCarriesWhomItMeetsIntoItsBlast) {
  // This foe is not firm, because the orb has to be able to drag it along.
  const Ref<Player> foe = StillEnemy(At(1));
  const auto orb = Make<InquisitorProjectile>(R"("InquisitorProjectile": {"anim": "Look", "speed": 3})", At(0), 4);
  orb->SetDir(hero, 10, At(3), 0);
  Wait(2.9f);
  // The blast is measured as a difference, so that whatever the orb did to the foe on the way does
  // not count.
  const double before = Lost(foe);
  Wait(0.2f);
  EXPECT_EQ(Lost(foe) - before, 200);
  EXPECT_TRUE(foe->IsStun());
}

TEST_F(FieldObject, TheMimicSpitsWhereItsTargetStood) {
  field.AddEnemy(28, At(6));
  ASSERT_TRUE(WaitUntil([&] { return Shown<Projectile>() == 1; }));
  // The hero leaves while the shot is in the air. The area must still appear at the centre, where
  // he was when it was fired.
  hero->WarpPos(At(0, 5));
  Wait(1);
  ExpectNear(PositionsOf<AreaEffect>(), {{0, 0}});
}

TEST_F(FieldObject, ATurretHasThreePatternsAndFiresNoneWithoutATarget) {
  const Ref<Player> boss = Foe(0, 15);
  BulletSpawner& turret =
      *field.Section->SpawnOneEnemy(Template::Find("Unit/Turret"), 20003, At(-8))->Get<BulletSpawner>();
  turret.SetExecutor(boss);
  for (const int pattern : {0, 1, 2}) turret.SetPattern(pattern);
  Wait(3);
  EXPECT_EQ(Shown<Projectile>(), 0);

  hero->WarpPos(At(8, 0.5f));
  // The target is set just for the call and cleared again, so the pattern has to take what it
  // needs from it at once.
  boss->Target = hero;
  turret.SetPattern(2);
  boss->Target = nullptr;
  Wait(1);
  // Seven shots in a column, 0.9 apart, from 1.7 down to -3.7.
  ExpectNear(PositionsOf<Projectile>(),
             {{-8, 1.7f}, {-8, 0.8f}, {-8, -0.1f}, {-8, -1}, {-8, -1.9f}, {-8, -2.8f}, {-8, -3.7f}});
  Wait(5);
  boss->Target = hero;
  turret.SetPattern(1);
  boss->Target = nullptr;
  Wait(1.55f);
  EXPECT_EQ(Shown<Projectile>(), 8);
}

// --- Weapons

TEST_F(FieldObject, ABigSwordCutsForATenthAndSlamsFarOut) {
  // This has to be stored before Make, which names the skeleton as the sword's figure.
  ContentFiles::Put("skeletons/test_sword.json",
                    R"({"use": "effects/shot", "otherwise": {"1": "fly", "2": "fly", "3": "fly", "4": "fly",
                        "5": "fly", "6": "fly", "7": "fly", "8": "fly"}})");
  const Ref<Player> near = Foe(-3), far = Foe(3, 15);
  const auto sword = Make<BigSword>(R"("BigSword": {"Anim": "Look"})", At(3), 1, "test_sword");
  sword->SetExecutor(hero, 1000, true);
  ASSERT_TRUE(WaitUntil([&] { return IsGone(*sword); }, 3));
  // The sword turns by 800 degrees: it passes the left side twice, and ends at 80 degrees.
  EXPECT_EQ(Lost(near), 200);
  // At 80 degrees, a point 15 from the hero is about (2.6, 14.8), right beside this foe. It takes
  // the full 1000 of the slam and none of the cuts of 100.
  EXPECT_EQ(Lost(far), 1000);
}

TEST_F(FieldObject, ShieldsStunAndTheOneThatReturnsTakesUnderTwoSeconds) {
  const Ref<Player> foe = Foe(1, 1);
  Make<ShieldProjectile>(R"("ShieldProjectile": {"anim": "Look"})", At(0))->SetTargetPos(hero, 100);
  Wait(0.1f);
  EXPECT_TRUE(foe->IsStun() && Lost(foe) == 100);
  const auto shield = Make<BoomerangShieldProjectile>(R"("BoomerangShieldProjectile": {"anim": "Look"})", At(0));
  shield->SetTargetPos(hero, 100, 2);
  Wait(1);
  EXPECT_NEAR(Distance(shield->object->WorldPosition(), At(0, 1.5f)), 8, 0.2f);
  Wait(0.95f);
  // 1.95 seconds have passed since the throw, and the closing animation already plays.
  EXPECT_EQ(shield->anim->Current(), "end");
}

TEST_F(FieldObject, AScarecrowDrawsThoseThatAttackTheHeroAndGivesThemBack) {
  const Ref<Player> decoy = Still(field.AddAlly(10002, At(2))), other = Still(field.AddAlly(4, At(-3)));
  const Ref<Player> near = Foe(5), far = Foe(11), busy = Foe(4, 2);
  near->Target = far->Target = hero;
  busy->Target = other;
  decoy->GetOrAdd<ScareCrow>()->StartAggro(hero, 5);
  EXPECT_TRUE(near->Target == decoy && far->Target == hero && busy->Target == other);
  // The scarecrow was started earlier, so this shows that it keeps looking for units that turn on
  // the hero later.
  busy->Target = hero;
  Wait(0.1f);
  EXPECT_EQ(busy->Target, decoy);
  ReturnToPool(decoy->object);
  EXPECT_TRUE(near->Target == hero && busy->Target == hero);
}

// --- Objects

TEST_F(FieldObject, ATentacleLashesTheFirstAndStillSinksWhenTouchedWhileClosing) {
  const Ref<Player> first = Foe(5), second = Foe(6.5f);
  const auto tentacle = Make<Tentacle>(R"("Tentacle": {})", At(6), 2, "effects/tentacle");
  tentacle->SetLifeTime(10);
  tentacle->Init(hero, 100);
  Wait(3);
  EXPECT_EQ(Lost(first), 100);
  // The second foe is the nearer one, 0.5 away against 1, so the tentacle does not simply pick the
  // closest.
  EXPECT_EQ(Lost(second), 0);
  tentacle->Destroy();
  // A new foe appears within reach during the closing, which must not start another lash or stop
  // the sinking.
  Foe(6, 1.5f);
  Wait(0.6f);
  EXPECT_TRUE(IsGone(*tentacle));
}

TEST_F(FieldObject, TheWizardsTentacleShootsTheNearestAndGoesWithItsOwner) {
  const Ref<Player> far = Foe(-9), near = Foe(8);
  const auto tentacle = Make<BlackWizardTentacle>(
      R"("BlackWizardTentacle": {"Anim": "Look", "Bullet": "Projectile/Dark"})", At(3), 0.5f, "effects/tentacle");
  tentacle->Initialize(hero, 100);
  tentacle->StartAttack();
  Wait(2);
  EXPECT_EQ(Lost(near), 100);
  EXPECT_EQ(Lost(far), 0);
  hero->HP = 0;
  Wait(0.95f);
  EXPECT_TRUE(IsGone(*tentacle));
}

TEST_F(FieldObject, ABombGoesOffByItsFuseOrByATouch) {
  constexpr const char* Kind = R"("DroppedBomb": {"BoomFx": "Effect/Hit"})";
  const Ref<Player> foe = StillEnemy(At(9));
  Make<DroppedBomb>(Kind, At(0))->StartMove(hero, At(5), 100);
  Wait(2);
  EXPECT_EQ(Lost(foe), 0);
  // The fuse falls between 2 and 2.15 seconds. The foe is 4 from the resting bomb, out of its
  // touch but within its blast, which throws it another 4 outwards, from 9 to 13.
  Wait(0.15f);
  EXPECT_EQ(Lost(foe), 100);
  EXPECT_EQ(Vec2(foe->knockbackDestPos), At(13));
  Wait(0.3f);
  Make<DroppedBomb>(Kind, At(0))->StartMove(hero, PlaceOf(foe), 100);
  Wait(0.7f);
  EXPECT_EQ(Lost(foe), 200);
}

TEST_F(FieldObject, TheTowersBombTakesATenthFromThePlayersSideOnly) {
  const Ref<Player> foe = Foe(1.5f);
  Make<InfinityTowerBomb>(R"("InfinityTowerBomb": {"BoomFx": "Effect/Hit"})", At(0, 9))->StartMove(At(0));
  Wait(0.6f);
  // No power is passed in: 1000 is a tenth of the hero's 10,000 health.
  EXPECT_EQ(Lost(hero), 1000);
  EXPECT_EQ(Lost(foe), 0);
}

TEST_F(FieldObject, AShockWaveDragonHitsTwiceInFrontOfIt) {
  const Ref<Player> ahead = Foe(4), behind = Foe(-2);
  const auto dragon = Make<ShockWaveDragon>(
      R"("ShockWaveDragon": {"SkeletonAnim": "Look", "ShockWaveFx": "Effect/Hit"})", At(0), 0.5f, "dragon_0");
  dragon->DOShockWave(hero, 100);
  Wait(2);
  EXPECT_EQ(Lost(ahead), 200);
  // This foe is nearer than the one ahead, so it is spared for its side and not for its distance.
  EXPECT_EQ(Lost(behind), 0);
  EXPECT_TRUE(IsGone(*dragon));
}

TEST_F(FieldObject, ASoulHealsWhenItArrives) {
  hero->HP = 100;
  const auto soul = Make<BloodMageSoul>(R"("BloodMageSoul": {})", At(6));
  soul->SetHealAmount(50.9);
  soul->DoMove(hero);
  ASSERT_TRUE(WaitUntil([&] { return IsGone(*soul); }, 1.1f));
  // The fraction of the heal is dropped: 100 + 50.9 ends at 150.
  EXPECT_EQ(hero->HP, 150);
}

}  // namespace

}  // namespace kestrune
