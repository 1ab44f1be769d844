/*
 * Exercises the object pool in a bare world that is stepped by hand: objects are made from
 * templates, returned at once or after a delay, and handed out again. An object of the pool is
 * idle once it is hidden itself, whoever hid it. A delayed return belongs to one use of an object
 * and lapses if that use ends early.
 */
#include <gtest/gtest.h>

#include "engine/scene/ContentFiles.h"
#include "engine/scene/World.h"
#include "game/app/pools/Pool.h"

namespace kestrune {
namespace {

class ShortLived : public Component {
  CONTENT(ShortLived);

 public:
  // Runs while GetObject is still making the object, so the request has to count for the use that
  // is about to begin.
  void OnCreate() override { World::Get().Find<Pool>()->RestoreAfterTime(object, 1); }
};
REGISTER(ShortLived);

class PoolTest : public testing::Test {
 protected:
  PoolTest() { ContentFiles::Put("templates/Test/Shot.json", R"({"name":"Shot"})"); }
  ~PoolTest() override { ContentFiles::RemovePut(); }
  void Run(float seconds) {
    // Covers at least the time asked for, so that Run(1.5f) is well past a return due after 1 s.
    for (float t = 0; t < seconds; t += 0.1f) world.Step(0.1f);
  }
  Ref<Object> Take(Object* parent = nullptr) { return pool->GetObject(Template::Find("Test/Shot"), parent); }

  // Must stay above the pool: members are initialized in this order, and the pool's object needs
  // the world.
  World world;
  Ref<Pool> pool = Object::Make("pool")->Add<Pool>();
};

TEST_F(PoolTest, HandsOutTheLowestIdleObjectBeforeMakingAnother) {
  const Ref<Object> first = Take(), second = Take(), third = Take();
  first->SetWorldPosition({3, 4});
  pool->Restore(third);
  // An effect that hides itself is idle too.
  second->Hide();
  // They became idle in the order third, second, first, but are handed out in the order in which
  // they were made.
  pool->Restore(first);
  EXPECT_EQ(first->Parent(), pool->object);
  EXPECT_EQ(first->WorldPosition(), Vec3(3, 4));
  EXPECT_EQ(Take(), first);
  EXPECT_EQ(Take(), second);
  EXPECT_EQ(Take(), third);
  EXPECT_TRUE(third->IsShownInTree());
  second->Destroy();
  pool->Restore(second);
  EXPECT_NE(Take(), second);
}

TEST_F(PoolTest, ADelayedReturnTakesBackOnlyTheSameUse) {
  const Ref<Object> shot = Take();
  pool->RestoreAfterTime(shot, 1);
  // Ends the use early. The object is then taken again, and the old request must not hide it in
  // the middle of its new use.
  pool->Restore(shot);
  EXPECT_EQ(Take(), shot);
  Run(1.5f);
  EXPECT_TRUE(shot->IsShown());

  // Stopped game time holds back a delayed return, but not one that counts real time.
  Time::SetScale(0);
  pool->RestoreAfterTime(shot, 1);
  Run(1.5f);
  EXPECT_TRUE(shot->IsShown());
  pool->RestoreAfterRealTime(shot, 1);
  Run(1.5f);
  EXPECT_FALSE(shot->IsShown());
}

TEST_F(PoolTest, ADelayedReturnAskedForInOnCreateTakesBackOnlyTheSameUse) {
  ContentFiles::Put("templates/Test/Spark.json", R"({"ShortLived":{}})");
  const auto take = [this] { return pool->GetObject(Template::Find("Test/Spark"), nullptr); };
  const Ref<Object> once = take(), twice = take();
  pool->Restore(twice);
  EXPECT_EQ(take(), twice);
  // OnCreate ran only once for each object, so the second use of twice has no return of its own,
  // and the one from its first use has lapsed.
  Run(1.5f);
  EXPECT_FALSE(once->IsShown());
  EXPECT_TRUE(twice->IsShown());
}

TEST_F(PoolTest, AnObjectHiddenBelowAHiddenParentIsIdleToo) {
  const Ref<Object> window = Object::Make("window"), row = Take(window.Get());
  window->Hide();
  // The row is out of sight only because of its window. It is still in use, so the pool has to
  // make another.
  EXPECT_NE(Take(), row);
  row->Hide();
  EXPECT_EQ(Take(), row);

  ContentFiles::Put("templates/Test/Hidden.json", R"({"shown":false})");
  // The template itself is hidden, so the object made ahead must be found idle without ever having
  // been returned.
  pool->CreatePool(Template::Find("Test/Hidden"), 1);
  const Ref<Object> ahead = pool->object->Child(0);
  EXPECT_EQ(pool->GetObject(Template::Find("Test/Hidden"), nullptr), ahead);
}

TEST_F(PoolTest, ReturningAUnitReturnsWhatHangsOnIt) {
  const Ref<Object> unit = Take(), mark = Take(unit.Get());
  // The mark goes back to the pool by itself; left on the unit, it would turn up with the unit's
  // next user.
  pool->Restore(unit);
  EXPECT_EQ(mark->Parent(), pool->object);
  EXPECT_TRUE(Take()->Children().empty());
}

TEST_F(PoolTest, ForgetsWhatIsInUseWhenEmptied) {
  const Ref<Object> idle = Take(), used = Take();
  pool->Restore(idle);
  // Idle objects are destroyed. Those in use live on, but the pool no longer knows them, so a
  // later Restore does not make them available again.
  pool->ClearAllPool();
  EXPECT_FALSE(idle);
  pool->Restore(used);
  EXPECT_NE(Take(), used);
}

}  // namespace
}  // namespace kestrune
