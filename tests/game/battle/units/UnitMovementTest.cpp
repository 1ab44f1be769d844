#include <gtest/gtest.h>

#include "engine/base/Random.h"
#include "engine/navigation/NavAgent.h"
#include "engine/scene/World.h"
#include "engine/skeleton/Skeleton.h"
#include "game/app/Root.h"
#include "game/battle/stage/StageSection.h"
#include "game/battle/units/Player.h"
#include "game/battle/units/VirtualJoyStick.h"
#include "game/battle/units/ai/BehaviourTree.h"
#include "game/battle/units/ai/BehaviourTreeRunner.h"
#include "game/data/records/CharacterData.h"
#include "game/state/UserData.h"
#include "tests/game/battle/BattleTest.h"

namespace kestrune {
namespace {

class UnitMovementTest : public BattleTest {
 protected:
  // The unit's speed over the next frame.
  float SpeedOf(const Ref<Player>& unit) {
    const Vec2 before = PlaceOf(unit);
    Wait(Frame);
    return Distance(before, PlaceOf(unit)) / Frame;
  }
};

TEST_F(UnitMovementTest, EnemiesSeeWhoIsNearDashAndStopInRange) {
  const Ref<Player> hero = StillHero({4, 6}), enemy = field.AddEnemy(3, {13.9f, 6});
  Wait(0.2f);
  EXPECT_EQ(enemy->Target, hero);
  EXPECT_FALSE(enemy->LooksRight());
  EXPECT_EQ(enemy->SkeletonAnim()->Current(), "rush");
  EXPECT_NEAR(SpeedOf(enemy), enemy->MoveSpeed, 0.05f);
  while (Gap(hero, enemy) > 8) Wait(Frame);
  Wait(Frame);
  EXPECT_EQ(enemy->SkeletonAnim()->Current(), "dash");
  EXPECT_NEAR(SpeedOf(enemy), enemy->MoveSpeed * 2.5f, 0.1f);
  Wait(2);
  EXPECT_LE(Gap(hero, enemy), enemy->AttackRange);
  EXPECT_GT(Gap(hero, enemy), enemy->AttackRange - 0.3f);
}

TEST_F(UnitMovementTest, TheEarlierOfTwoEquallyNearTargetsIsTakenAndNoneOutOfSight) {
  const Ref<Player> hero = field.AddHero({12, 6});
  const Ref<Player> first = field.AddEnemy(1, {16, 6}), second = field.AddEnemy(1, {8, 6});
  first->StopAI();
  second->StopAI();
  Wait(Frame * 2);
  EXPECT_EQ(hero->Target, first);
  EXPECT_FALSE(first->Target);

  hero->StopAI();
  const Ref<Player> far = field.AddEnemy(1, {13 + first->CData->FindRange, 6});
  Wait(Frame * 2);
  EXPECT_FALSE(far->Target);
}

TEST_F(UnitMovementTest, TheHeroFindsTheWayRoundARockToTwoWhoStandSideBySide) {
  const Ref<Player> hero = StillHero({38.5f, 4});
  StillEnemy({38.1f, 8.5f});
  StillEnemy({38.9f, 8.5f});
  hero->StartAI();
  EXPECT_TRUE(WaitUntil([&] { return hero->ActionState == ActionState::Attack; }, 3));
}

TEST_F(UnitMovementTest, TheStickLeadsTheHeroAndLetsGo) {
  const Ref<Player> hero = field.AddHero({4, 6});
  field.AddEnemy(1, {9, 6})->StopAI();
  field.Steer({1, -1});
  Wait(1);
  const Vec2 way = PlaceOf(hero) - Vec2(4, 6);
  EXPECT_NEAR(way.Length(), hero->MoveSpeed, 0.2f);
  EXPECT_NEAR(way.x, -way.y, 0.01f);
  EXPECT_TRUE(hero->LooksRight());
  EXPECT_FALSE(hero->Target);
  EXPECT_EQ(hero->SkeletonAnim()->Current(), "rush");
  field.Steer({0, -1});
  Wait(Frame);
  EXPECT_FALSE(hero->LooksRight()) << "straight down turns to the left";

  hero->StopAI();
  Root::Instance()->JoyStick->Locked = true;
  EXPECT_EQ(SpeedOf(hero), 0);
  Root::Instance()->JoyStick->Locked = false;
  // While a player learns the game, the stick works only in some of the steps.
  Root::Instance()->IsOnTutorial = true;
  Root::Instance()->UserData->Tutorial = Tutorial::Stat;
  EXPECT_EQ(SpeedOf(hero), 0);
  Root::Instance()->UserData->Tutorial = Tutorial::Transform;
  EXPECT_GT(SpeedOf(hero), 1);
  Root::Instance()->IsOnTutorial = false;

  hero->StartAI();
  field.Steer({});
  Wait(Frame * 2);
  EXPECT_TRUE(hero->Target) << "it fights on by itself";
}

TEST_F(UnitMovementTest, FollowersHurryWhenFarAndStrollWhenNear) {
  const Ref<Player> hero = StillHero({4, 6}), follower = field.AddFollower(0, 0);
  follower->StopAI();
  Wait(Frame);
  for (const auto& [gap, speed] :
       {std::pair(4.0f, hero->MoveSpeed * 1.8f), {2.5f, follower->MoveSpeed}, {2.0f, hero->MoveSpeed * 0.7f}}) {
    hero->ActionState = ActionState::None;
    follower->followerPos.clear();
    follower->WarpPos(PlaceOf(hero) + Vec2(0, gap));
    follower->MoveAsFollower();
    EXPECT_NEAR(Gap(hero, follower), gap - speed * Frame, 0.001f) << gap;
  }
}

TEST_F(UnitMovementTest, FollowersWalkInARow) {
  const Ref<Player> hero = StillHero({4, 6});
  const Ref<Player> first = field.AddFollower(1, 0), third = field.AddFollower(3, 1);
  EXPECT_EQ(first->GetFollowingPlayer(), hero);
  EXPECT_EQ(third->GetFollowingPlayer(), first) << "the place between is empty";
  field.Steer({1, 0});
  Wait(2.5f);
  EXPECT_LT(Gap(first, hero), 3.2f);
  EXPECT_LT(Gap(third, first), 3.2f);
  EXPECT_GT(PlaceOf(hero).x, PlaceOf(first).x);
  EXPECT_GT(PlaceOf(first).x, PlaceOf(third).x);
  EXPECT_FALSE(third->followerPos.empty());
  field.Steer({});
  Wait(Frame);
  EXPECT_TRUE(third->followerPos.empty());
}

TEST_F(UnitMovementTest, AFollowerThatLostTouchRunsToItsPlace) {
  const Ref<Player> hero = StillHero({12, 6}), follower = field.AddFollower(2, 0);
  follower->WarpPos({12, 10.4f});
  EXPECT_EQ(SpeedOf(follower), 0);
  follower->WarpPos({12, 10.6f});
  follower->BT->Restart();
  EXPECT_NEAR(SpeedOf(follower), follower->MoveSpeed * 1.8f, 0.1f);
  Wait(3);
  EXPECT_LT(Gap(hero, follower), 4.5f);
}

TEST_F(UnitMovementTest, AFollowerIsWarpedToItsPlaceOrElseNearItsLeader) {
  const Ref<Player> hero = StillHero({12, 6}), follower = field.AddFollower(3, 0);
  follower->WarpPos({40, 6});
  follower->WarpToValidPosition();
  EXPECT_NEAR(Distance(PlaceOf(follower), {8.2f, 6}), 0, 0.01f);
  hero->WarpPos({1, 6});
  follower->WarpToValidPosition();
  EXPECT_NEAR(Gap(hero, follower), 2, 0.01f) << "its place is off the map";
}

TEST_F(UnitMovementTest, BossesDoNotStayAtTheBorder) {
  StillHero({12, 1});
  const Ref<Player> boss = field.AddEnemy(2002, {12, 1});
  Wait(2.9f);
  EXPECT_LT(PlaceOf(boss).y, 1.5f);
  float nearest = 9;
  for (int i = 0; i < 240; ++i) {
    Wait(Frame);
    nearest = std::min(nearest, Distance(PlaceOf(boss), {12, 6}));
  }
  EXPECT_LT(nearest, 0.6f);
}

TEST_F(UnitMovementTest, NobodyIsPushedThroughAClosedGate) {
  field.OpenGate(false);
  const Ref<Player> enemy = field.AddEnemy(1, {23, 6});
  enemy->StopAI();
  enemy->knockbackDestPos = {30, 6};
  enemy->KnockBackTime = 1;
  Wait(1);
  EXPECT_LT(PlaceOf(enemy).x, 24.6f);
  field.OpenGate(true);
  enemy->KnockBackTime = 1;
  Wait(1);
  EXPECT_NEAR(PlaceOf(enemy).x, 30, 0.1f);
}

TEST_F(UnitMovementTest, FlightFromDangerGoesFarAndComesBeforeTheFight) {
  const Ref<Player> hero = field.AddHero({4, 6});
  field.AddEnemy(1, {8, 6})->StopAI();
  hero->SetAvoidDest({12, 6});
  EXPECT_TRUE(Player::IsValidPosition(hero->AvoidDest));
  EXPECT_NEAR(Distance(hero->AvoidDest, {12, 6}), 16, 0.01f);
  hero->AvoidTime = 0.5f;
  EXPECT_NEAR(SpeedOf(hero), hero->MoveSpeed * 1.2f, 0.3f);
  EXPECT_FALSE(hero->Target);
  Wait(0.6f);
  EXPECT_TRUE(hero->Target);
}

}  // namespace
}  // namespace kestrune
