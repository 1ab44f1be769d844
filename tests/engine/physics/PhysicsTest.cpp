/*
 * Puts colliders into a world and checks what the Physics queries return for them. The world is
 * not stepped here, so the queries have to notice moves, hiding and switching off by themselves.
 * Results are compared as a string of names, which also checks the order of making. One test
 * compares with a plain search through all circles, another probes points inside and outside of
 * transformed shapes.
 */
#include <gtest/gtest.h>

#include <functional>

#include "engine/base/Random.h"
#include "engine/physics/Colliders.h"
#include "engine/physics/Physics.h"
#include "engine/scene/World.h"

namespace kestrune {
namespace {

class PhysicsTest : public testing::Test {
 protected:
  // Fill runs while the object is hidden, so the collider is first seen with its final shape,
  // layer and place. The returned reference does not keep the collider alive; use it only as long
  // as the object exists.
  template <class T>
  T& Put(
      std::string name, Vec2 place, CollisionLayer layer = CollisionLayer::Body, Object* parent = nullptr,
      const std::function<void(T&)>& fill = [](T&) {}) {
    const Ref<Object> object = Object::Make(std::move(name), parent);
    object->Hide();
    object->SetLocalPosition(place);
    const Ref<T> collider = object->Add<T>();
    collider->Layer = layer;
    fill(*collider);
    object->Show();
    return *collider;
  }
  static std::string Names(const Hits& hits) {
    std::string names;
    for (const Collider& hit : hits) names += hit.object->Name + " ";
    return names;
  }
  World world;
};

TEST_F(PhysicsTest, QueriesSeeMovesMadeJustBeforeAndKeepTheOrderOfMaking) {
  Collider& a = Put<CircleCollider>("a", {9, 0});
  Put<CircleCollider>("b", {1, 0});
  Put<CircleCollider>("c", {0, 0});
  EXPECT_EQ(Names(Physics::InCircle({0, 0}, 2)), "b c ");
  a.object->SetLocalPosition({0, 1});
  // Now a comes first: the order is that of making, not of distance or of the last move.
  EXPECT_EQ(Names(Physics::InCircle({0, 0}, 2)), "a b c ");
  a.object->SetLocalPosition({5, 5});
  EXPECT_EQ(Names(Physics::InCircle({5, 5}, 0.1f)), "a ");
  EXPECT_TRUE(Physics::InCircle({-9, 0}, 2).IsEmpty());

  a.object->Hide();
  EXPECT_TRUE(Physics::InCircle({5, 5}, 2).IsEmpty());
  a.object->Show();
  // Hiding the object and switching off the collider are separate ways out of the queries, so each
  // is tried and undone alone.
  a.SetEnabled(false);
  EXPECT_TRUE(Physics::InCircle({5, 5}, 2).IsEmpty());
  a.SetEnabled(true);
  EXPECT_EQ(Names(Physics::InCircle({5, 5}, 2)), "a ");
}

TEST_F(PhysicsTest, QueriesAgreeWithAskingEveryCollider) {
  // A fixed seed gives the same run each time, so the turn printed on failure can be found again.
  Random::Seed(3);
  // Small and large ones, close together and so far apart that they share their cells.
  const auto anywhere = [] {
    // The offset is a multiple of 128: with 128 itself, x lies between 122 and 134.
    return Vec2{Random::Between(-6.0f, 6.0f) + 128.0f * float(Random::Between(-1, 1)), Random::Between(-6.0f, 6.0f)};
  };
  // Kept in the order of making, so the loop below names the circles in the order that the query
  // must have.
  std::vector<CircleCollider*> circles;
  for (int i = 0; i < 60; ++i)
    circles.push_back(
        &Put<CircleCollider>(std::to_string(i), anywhere(), CollisionLayer::Body, nullptr,
                             [](CircleCollider& circle) { circle.Radius = Random::Between(0.1f, 1.2f); }));
  for (int turn = 0; turn < 500; ++turn) {
    Object& changed = *circles[Random::Range(0, int(circles.size()))]->object;
    changed.SetLocalPosition(anywhere());
    // Each fifth turn hides the chosen circle. It stays hidden until another turn picks it, so the
    // queries meet a changing mix.
    changed.SetShown(turn % 5 != 0);
    const Vec2 center = anywhere();
    // Each fiftieth radius covers every circle, an area far too large to be walked cell by cell.
    const float radius = turn % 50 == 0 ? 1e9f : Random::Between(0.0f, 3.0f);
    std::string near;
    // Two circles meet when their centers are no farther apart than both radii together: 3 and 1.2
    // meet up to 4.2, the border included.
    for (const CircleCollider* circle : circles)
      if (circle->object->IsShown() &&
          Distance(Vec2(circle->object->WorldPosition()), center) <= radius + circle->Radius)
        near += circle->object->Name + " ";
    ASSERT_EQ(Names(Physics::InCircle(center, radius)), near) << turn;
  }
  // Comparisons with NAN are false, so a search that merely excludes what is too far would return
  // everything.
  EXPECT_TRUE(Physics::InCircle({NAN, 0}, 1).IsEmpty());
}

TEST_F(PhysicsTest, QueriesAskTheLayersTheyAreGiven) {
  Put<CircleCollider>("unit", {0, 0});
  Put<CircleCollider>("zone", {0, 0}, CollisionLayer::Area);
  Put<BoxCollider>("map", {0, 0}, CollisionLayer::Bounds);
  // Without a layer given, the query asks for bodies alone, though all three stand at this point.
  EXPECT_EQ(Names(Physics::AtPoint({0, 0})), "unit ");
  EXPECT_EQ(Names(Physics::InBox({0, 0}, {1, 1}, CollisionLayer::Body | CollisionLayer::Area)), "unit zone ");
}

TEST_F(PhysicsTest, HitsMayBeDestroyedWhileOneWalksThroughThem) {
  for (const char* name : {"a", "b", "c"}) Put<CircleCollider>(name, {0, 0});
  // These hits are taken before b is destroyed in the first round; the walk has to skip b and
  // still reach c.
  const Hits hits = Physics::InCircle({0, 0}, 1);
  std::string walked;
  for (Collider& hit : hits) {
    walked += hit.object->Name;
    for (Collider& other : Physics::InCircle({0, 0}, 1))
      if (other.object->Name == "b") other.object->Destroy();
  }
  EXPECT_EQ(walked, "ac");
}

// Each shape stands at the origin, below an object that is turned, stretched or mirrored.
TEST_F(PhysicsTest, ShapesFollowTheirAncestors) {
  // Turn is in degrees, and the points are in world space, not in that of the shape.
  struct Case {
    const char* name;
    float turn;
    Vec3 scale;
    std::function<void(Object*)> make;
    std::vector<Vec2> inside, outside;
  };
  // Wraps a fill function so that colliders of different types fit into one table. The plus before
  // each lambda makes it a function pointer, from which T is deduced; the inner lambda copies that
  // pointer because it outlives this call.
  const auto shape = [&]<class T>(void (*fill)(T&)) {
    return [=, this](Object* parent) { Put<T>("shape", {0, 0}, CollisionLayer::Body, parent, fill); };
  };
  // The points lie close to the borders. The turned box, 4 by 1, reaches 2 upwards and 0.5
  // sideways, so 1.9 is inside on y and outside on x. The lying capsule is 3 by 1 with round ends
  // centered at x = 1 and -1; (1.4, 0.4) is 0.57 from such a center and thus outside the radius of
  // 0.5.
  const Case cases[] = {
      {"mirrored circle",
       0,
       {-1, 1, 1},
       shape(+[](CircleCollider& c) { c.Offset = {2, 0}; }),
       {{-2, 0}, {-2.4f, 0}},
       {{2, 0}, {-2.6f, 0}, {-2.4f, 0.4f}}},
      {"turned box",
       90,
       {1, 1, 1},
       shape(+[](BoxCollider& c) { c.Size = {4, 1}; }),
       {{0, 1.9f}, {0.4f, -1.9f}},
       {{1.9f, 0}, {0.6f, 0}}},
      {"stretched box", 0, {4, -2, 1}, shape(+[](BoxCollider&) {}), {{1.9f, 0.9f}}, {{2.1f, 0}, {0, 1.1f}}},
      {"standing capsule",
       0,
       {1, 1, 1},
       shape(+[](CapsuleCollider& c) { c.Size = {1, 3}; }),
       {{0, 1.4f}, {0.4f, 0.9f}},
       {{0.4f, 1.4f}, {0.6f, 0}}},
      {"capsule stretched until it lies",
       0,
       {3, 1, 1},
       shape(+[](CapsuleCollider& c) { c.Size = {1, 1}; }),
       {{1.4f, 0}},
       {{1.4f, 0.4f}, {0, 0.6f}}},
      {"mirrored polygon",
       0,
       {-1, 1, 1},
       shape(+[](PolygonCollider& c) { c.Points = {{0, 0}, {2, 0}, {0, 2}}; }),
       {{-0.9f, 0.9f}},
       {{0.9f, 0.9f}, {-1.1f, 1.1f}}},
      {"flat box", 0, {1, 0, 1}, shape(+[](BoxCollider&) {}), {{0.4f, 0}}, {{0, 0.1f}}},
  };
  for (const Case& test : cases) {
    const Ref<Object> parent = Object::Make("parent");
    parent->SetLocalTurn(test.turn);
    parent->SetLocalScale(test.scale);
    test.make(parent.Get());
    for (const Vec2 point : test.inside)
      EXPECT_FALSE(Physics::AtPoint(point).IsEmpty()) << test.name << " at " << point.x << ", " << point.y;
    for (const Vec2 point : test.outside)
      EXPECT_TRUE(Physics::AtPoint(point).IsEmpty()) << test.name << " at " << point.x << ", " << point.y;
    // Takes the shape along, which would otherwise be hit by the points of the next case.
    parent->Destroy();
  }
}

}  // namespace
}  // namespace kestrune
