#include <gtest/gtest.h>

#include "engine/base/Random.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavGate.h"
#include "engine/navigation/NavMesh.h"
#include "engine/navigation/NavShape.h"
#include "engine/scene/ContentFiles.h"
#include "engine/scene/World.h"

namespace kestrune {
namespace {

NavShape::Polygon Box(float left, float bottom, float right, float top) {
  return {{left, bottom}, {right, bottom}, {right, top}, {left, top}};
}

// Two rooms side by side. A wall parts them, with a gate in its middle; a pillar stands in the left one.
class NavigationTest : public testing::Test {
 protected:
  static void SetUpTestSuite() {
    NavShape shape;
    shape.ground = {Box(0, 0, 20, 10)};
    shape.obstacles = {Box(9.5f, 0, 10.5f, 4), Box(9.5f, 6, 10.5f, 10), Box(4, 3, 6, 7)};
    shape.gates = {{"Middle", Box(9.5f, 3.5f, 10.5f, 6.5f)}};
    ContentFiles::Put("navigation/Rooms.mesh", BuildNavMesh(shape));
  }
  static void TearDownTestSuite() { ContentFiles::RemovePut(); }

  NavigationTest() {
    const Ref<Object> map = Object::Make("map");
    map->Hide();
    map->Add<NavMesh>()->File = "Rooms";
    map->Show();
  }
  NavAgent& Agent(Vec2 place, float speed = 4) {
    const Ref<Object> object = Object::Make("agent");
    object->SetLocalPosition(place);
    const Ref<NavAgent> agent = object->Add<NavAgent>();
    agent->Speed = speed;
    return *agent;
  }
  Ref<NavGate> CloseGate() {
    const Ref<Object> gate = Object::Make("gate");
    gate->Hide();
    const Ref<NavGate> added = gate->Add<NavGate>();
    added->Gate = "Middle";
    gate->Show();
    return added;
  }
  void Step(int frames = 1) {
    for (int i = 0; i < frames; ++i) world.Step(1 / 60.0f);
  }
  static Vec2 PlaceOf(const NavAgent& agent) { return agent.object->WorldPosition(); }

  World world;
};

TEST_F(NavigationTest, AgentsWalkAroundWhatStandsInTheWay) {
  NavAgent& agent = Agent({2, 5});
  agent.SetDestination({8, 5});
  float length = 0;
  for (int i = 0; i < 180; ++i) {
    const Vec2 before = PlaceOf(agent);
    Step();
    const Vec2 now = PlaceOf(agent);
    length += Distance(before, now);
    EXPECT_FALSE(now.x > 4 && now.x < 6 && now.y > 3 && now.y < 7);
    EXPECT_LE(Distance(before, now), 4 / 60.0f + 0.001f);
  }
  EXPECT_LT(Distance(PlaceOf(agent), {8, 5}), 0.05f);
  EXPECT_EQ(agent.State(), NavAgent::PathState::Complete);
  EXPECT_FALSE(agent.HasPath());
  // The way is no detour either: over the corners of the pillar it is 8.2 long.
  EXPECT_LT(length, 8.6f);
}

// At the corners of rocks many narrow polygons meet.
TEST_F(NavigationTest, NobodyIsCaughtAtTheCornerOfARock) {
  NavShape shape;
  shape.ground = {Box(0, 0, 40, 20)};
  Random::Seed(1);
  for (int i = 0; i < 24; ++i) {
    const Vec2 center{Random::Between(2.0f, 38.0f), Random::Between(2.0f, 18.0f)};
    NavShape::Polygon& rock = shape.obstacles.emplace_back();
    for (int corner = 0; corner < 8; ++corner)
      rock.push_back(center + Vec2{std::cos(float(corner) * 0.785f), std::sin(float(corner) * 0.785f)} * 1.2f);
  }
  ContentFiles::Put("navigation/Rocks.mesh", BuildNavMesh(shape));
  const Ref<Object> map = Object::Make("rocks");
  map->Hide();
  map->Add<NavMesh>()->File = "Rocks";
  map->Show();

  NavAgent& agent = Agent({1, 1}, 5);
  const auto place = [] { return Vec2{Random::Between(1.0f, 39.0f), Random::Between(1.0f, 19.0f)}; };
  int caught = 0;
  for (int walk = 0; walk < 4000; ++walk) {
    agent.Warp(place());
    agent.SetDestination(place());
    Step();
    for (int second = 0; second < 15 && agent.HasPath(); ++second) Step(60);
    caught += agent.HasPath();
  }
  EXPECT_EQ(caught, 0);
}

TEST_F(NavigationTest, AgentsFollowGoalsThatMoveEveryFrame) {
  NavAgent& agent = Agent({2, 1});
  Vec2 goal{7, 1};
  for (int i = 0; i < 600; ++i) {
    goal = MoveTowards(goal, Vec2{18, 9}, 1 / 60.0f);
    agent.SetDestination(goal);
    Step();
    if (i > 180) ASSERT_LT(Distance(PlaceOf(agent), goal), 2) << i;
  }
}

TEST_F(NavigationTest, ClosedGatesHoldAgentsAndWhoeverIsPushed) {
  const Ref<NavGate> gate = CloseGate();
  NavAgent& agent = Agent({8, 5});
  agent.SetDestination({15, 5});
  Step(60);
  EXPECT_LT(PlaceOf(agent).x, 9.55f);
  EXPECT_EQ(agent.State(), NavAgent::PathState::Partial);
  for (int i = 0; i < 30; ++i) {
    agent.object->Translate({0.5f, 0});
    Step();
    EXPECT_LT(PlaceOf(agent).x, 9.55f);
  }
  agent.object->Translate({8, 0});
  Step();
  EXPECT_LT(PlaceOf(agent).x, 9.55f) << "however hard";

  gate->object->Hide();
  Step(120);
  EXPECT_LT(Distance(PlaceOf(agent), {15, 5}), 0.05f);
  EXPECT_EQ(agent.State(), NavAgent::PathState::Complete);
}

TEST_F(NavigationTest, CodeThatMovesAnObjectWinsOverItsAgent) {
  NavAgent& agent = Agent({2, 1});
  agent.object->SetWorldPosition({15, 8});
  Step();
  EXPECT_LT(Distance(PlaceOf(agent), {15, 8}), 0.2f) << "placed in its first frame";
  agent.SetDestination({18, 1});
  Step(30);
  agent.object->SetWorldPosition({12, 8});
  Step();
  EXPECT_LT(Distance(PlaceOf(agent), {12, 8}), 0.2f) << "pushed over open ground";

  agent.Warp({2, 1});
  Step(10);
  EXPECT_EQ(PlaceOf(agent), Vec2(2, 1)) << "a warp drops the path";

  agent.SetDestination({18, 1});
  agent.Stop();
  Step(10);
  EXPECT_EQ(PlaceOf(agent), Vec2(2, 1));
  agent.Resume();
  Step(10);
  EXPECT_GT(PlaceOf(agent).x, 2.3f);
}

TEST_F(NavigationTest, DisabledAgentsLeaveTheirObjectAloneAndAcceptEveryCall) {
  NavAgent& agent = Agent({2, 1});
  agent.SetEnabled(false);
  agent.SetDestination({18, 1});
  agent.Stop();
  agent.Resume();
  agent.ClearPath();
  EXPECT_FALSE(agent.IsOnMesh());
  EXPECT_EQ(agent.NextCorner(), Vec2(2, 1));
  EXPECT_EQ(agent.State(), NavAgent::PathState::Invalid);
  // A disabled agent can even be warped into the pillar.
  agent.Warp({5, 5});
  Step(10);
  EXPECT_EQ(PlaceOf(agent), Vec2(5, 5));
  agent.SetEnabled(true);
  Step();
  EXPECT_TRUE(agent.IsOnMesh());
  EXPECT_GT(Distance(PlaceOf(agent), {5, 5}), 1);
}

// How far out the last agent ends varies with the slightest change, so the median of several crowds counts. Each crowd
// starts a little farther aside.
TEST_F(NavigationTest, ACrowdSpreadsAroundItsGoalAndComesToRest) {
  constexpr int Crowds = 9;
  const Vec2 goal{15, 5};
  std::vector<float> farthest;
  for (int start = 0; start < Crowds; ++start) {
    std::vector<NavAgent*> crowd;
    for (int i = 0; i < 30; ++i)
      crowd.push_back(&Agent({1 + i % 3 * 0.9f + 0.003f * float(start), 0.6f + i / 3 * 0.95f}, 3));
    const auto walk = [&](int frames) {
      for (int i = 0; i < frames; ++i) {
        for (NavAgent* agent : crowd) agent->SetDestination(goal);
        Step();
      }
    };
    walk(1200);
    std::vector<Vec2> places;
    for (const NavAgent* agent : crowd) places.push_back(PlaceOf(*agent));
    farthest.push_back(0);
    for (std::size_t i = 0; i < crowd.size(); ++i) {
      farthest.back() = std::max(farthest.back(), Distance(places[i], goal));
      for (std::size_t j = 0; j < i; ++j) EXPECT_GT(Distance(places[i], places[j]), 0.45f);
    }
    walk(60);
    for (std::size_t i = 0; i < crowd.size(); ++i) EXPECT_LT(Distance(places[i], PlaceOf(*crowd[i])), 0.1f);
    for (const NavAgent* agent : crowd) agent->object->Destroy();
    Step();
  }
  std::ranges::sort(farthest);
  EXPECT_LT(farthest[Crowds / 2], 4.5f);
}

TEST_F(NavigationTest, APocketBetweenRocksIsNoGround) {
  NavShape shape;
  shape.ground = {Box(0, 0, 20, 10)};
  shape.obstacles = {Box(4, 3, 8, 4), Box(4, 6, 8, 7), Box(4, 3, 5, 7), Box(7, 3, 8, 7)};
  ContentFiles::Put("navigation/Pocket.mesh", BuildNavMesh(shape));
  const Ref<Object> map = Object::Make("pocket");
  map->Hide();
  map->Add<NavMesh>()->File = "Pocket";
  map->Show();
  EXPECT_FALSE(NavMesh::NearestPoint({6, 5}, 1));
  EXPECT_TRUE(NavMesh::NearestPoint({6, 8}, 0.1f));
}

TEST_F(NavigationTest, TheNearestPointIsFoundWithinTheDistance) {
  EXPECT_TRUE(NavMesh::NearestPoint({2, 2}, 0.1f));
  EXPECT_FALSE(NavMesh::NearestPoint({5, 5}, 0.1f));
  const std::optional<Vec2> beside = NavMesh::NearestPoint({5.9f, 5}, 1);
  ASSERT_TRUE(beside);
  EXPECT_NEAR(beside->x, 6.3f, 0.15f);
  EXPECT_TRUE(NavMesh::NearestPoint({10, 5}, 0.1f));
  CloseGate();
  EXPECT_FALSE(NavMesh::NearestPoint({10, 5}, 0.1f));
}

}  // namespace
}  // namespace kestrune
