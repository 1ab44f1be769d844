#include <functional>

#include "game/app/pools/PoolManager.h"
#include "game/battle/units/Effects.h"
#include "game/battle/units/Projectile.h"
#include "tests/game/battle/BattleTest.h"

namespace kestrune {
namespace {

// A kind with a flight of its own.
class HoveringShot : public Projectile {
  CONTENT(HoveringShot);
  void Fly() override {}
};
REGISTER(HoveringShot);

class ProjectileTest : public BattleTest {
 protected:
  Projectile& Take() {
    Projectile& shot = *ShowEffect(Template::Find("Projectile/Fire"), PlaceOf(hero))->Get<Projectile>();
    shot.speed = 10;
    shot.maxLifeTime = 1.5f;
    return shot;
  }
  static int FramesOf(const Projectile& shot, float frame = Frame) {
    int frames = 0;
    for (; shot.object->IsShown() && frames < 999; ++frames) World::Get().Step(frame);
    // A shot is put back in the frame after its last move.
    return frames - 1;
  }
  const Ref<Player> hero = StillHero();
};

TEST_F(ProjectileTest, FliesThroughWhomItMayNotHitAndIsSpentByTheNext) {
  const Ref<Player> between = StillEnemy({7, 6}), target = StillEnemy({11, 6}), behind = StillEnemy({13, 6});
  const std::function<void(bool)> reasons[] = {
      [&](bool holds) { between->IsFollower = holds; },
      [&](bool holds) { between->Invincible = holds; },
      [&](bool holds) { between->IsEnemy = !holds; },
      [&](bool holds) { between->PlayerSection = holds ? nullptr : field.Section; },
  };
  for (const auto& reason : reasons) {
    reason(true);
    Take().SetTarget(target, 100, hero);
    Wait(1.2f);
    reason(false);
  }
  EXPECT_EQ(std::tuple(Lost(between), Lost(target), Lost(behind)), std::tuple(0, 400, 0));
  Take().SetTarget(target, 100, hero);
  Wait(1.2f);
  EXPECT_EQ(std::pair(Lost(between), Lost(target)), std::pair(100.0, 400.0));
}

TEST_F(ProjectileTest, EndsAfterItsOwnLifeTimeNotThatOfItsLastFlight) {
  Projectile& first = Take();
  first.SetDir(hero, 100, {5, 6}, 90);
  Wait(1);
  EXPECT_NEAR(Distance(first.object->WorldPosition(), {4, 16}), 0, 0.01f);
  EXPECT_NEAR(first.Look->WorldPosition().y, 16 + first.Height, 0.01f);
  first.Restore();
  ASSERT_EQ(&Take(), &first);
  first.SetDir(hero, 100, {5, 6}, 0);
  EXPECT_NEAR(FramesOf(first), 90, 1);

  Projectile& other = *Object::Make("Shot")->Add<HoveringShot>();
  other.SetDir(hero, 100, {5, 6}, 0);
  EXPECT_NEAR(FramesOf(other), 300, 1);

  Take().SetTarget({}, 100, hero);
  EXPECT_EQ(Shown<Projectile>(), 0);
}

TEST_F(ProjectileTest, OneThatFliesOnHurtsAllAndOnlyOneThatIsSpentBurns) {
  const Ref<Player> first = StillEnemy({7, 6}), second = StillEnemy({11, 6});
  for (const bool fliesOn : {true, false}) {
    Projectile& shot = Take();
    shot.activeOnCollision = fliesOn;
    shot.IsDotDamage = true;
    shot.DotDamageFx = shot.hitEffect;
    shot.DotDamageRate = 0.125f, shot.DotDamageCount = 2, shot.DotDamageTick = 0.2f;
    shot.SetTarget(first, 80, hero);
    Wait(2);
    EXPECT_EQ(Lost(first), fliesOn ? 80 : 180);
    EXPECT_EQ(Lost(second), 80);
  }
}

TEST_F(ProjectileTest, SplashesAroundItsHitEffectAndPushesOnlyWhomItHit) {
  const Ref<Player> target = StillEnemy({9, 6}), beside = StillEnemy({9, 4.5f}), far = StillEnemy({13, 6});
  Projectile& shot = Take();
  shot.IsSplash = true;
  shot.SetTarget(target, 600, hero);
  shot.SetKnockbackPower(1, 2);
  Wait(1.5f);
  EXPECT_NEAR(Lost(target), 850, 50);
  EXPECT_NEAR(Lost(beside), 250, 50);
  EXPECT_EQ(Lost(far), 0);
  EXPECT_NEAR(PlaceOf(target).x, 11, 0.05f);
  EXPECT_EQ(PlaceOf(beside).x, 9);

  const double before = Lost(target);
  Take().hitEffect = nullptr;
  shot.SetTarget(target, 600, hero);
  Wait(1.5f);
  EXPECT_EQ(Lost(target), before + 600);
  EXPECT_NEAR(PlaceOf(target).x, 11, 0.05f) << "the push was for one flight";
}

TEST_F(ProjectileTest, AHomingOneTakesItsTimeWhateverTheWay) {
  const Ref<Player> target = StillEnemy({45, 6});
  for (const auto& [frame, frames] : {std::pair(Frame, 66), {Frame * 2, 37}}) {
    Projectile& shot = Take();
    shot.SetHoming(hero, 100, target);
    EXPECT_EQ(FramesOf(shot, frame), frames);
  }
  EXPECT_EQ(Lost(target), 200);

  Projectile& unready = Take();
  unready.SetTarget(target, 100, hero);
  Wait(1);
  EXPECT_EQ(Vec2(unready.object->WorldPosition()), PlaceOf(hero));
}

TEST_F(ProjectileTest, AHomingOneSparesTheNextUserOfItsTargetAndOutlivesItsShooter) {
  const Ref<Player> target = StillEnemy();
  Take().SetHoming(hero, 100, target);
  Wait(0.5f);
  PoolManager::Instance()->Restore(target->object);
  ASSERT_EQ(StillEnemy({30, 6}), target);
  Wait(1);
  EXPECT_EQ(Lost(target), 0);

  Take().SetHoming(hero, 100, target);
  Wait(0.5f);
  hero->object->Destroy();
  Wait(1);
  EXPECT_EQ(Lost(target), 100);
  EXPECT_EQ(Shown<Projectile>(), 0);
}

TEST_F(ProjectileTest, ALobLandsInTheSameTimeAndHurtsOnlyNearby) {
  const Ref<Player> target = StillEnemy({20, 6});
  for (const float aside : {0.9f, 1.1f}) {
    const Vec2 place = PlaceOf(target);
    Projectile& shot = Take();
    shot.MoveType = ProjectileType::Curved;
    shot.SetTargetPos(target, place + Vec2(aside, 0), 100, hero);
    shot.SetKnockbackPower(1, 1);
    Wait(0.2f);
    EXPECT_NEAR(shot.object->WorldPosition().y, 10, 0.05f);
    EXPECT_NEAR(FramesOf(shot), 12, 1);
    Wait(1.1f);
    EXPECT_EQ(Lost(target), 100);
    EXPECT_NEAR(PlaceOf(target).x, place.x - 1, 0.01f) << "away from where it came down";
  }
}

}  // namespace
}  // namespace kestrune
