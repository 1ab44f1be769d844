#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/scene/Event.h"
#include "engine/scene/World.h"

namespace kestrune {
namespace {

std::string trace;

// Writes each of its calls into the trace.
class Tracer : public Component {
  CONTENT(Tracer);

 public:
  void OnCreate() override { trace += "create "; }
  void OnShow() override { trace += "show "; }
  void OnHide() override { trace += "hide "; }
  void OnStart() override { trace += "start "; }
  void OnFrame() override { trace += "frame "; }
  void OnLateFrame() override { trace += "late "; }
  void OnDestroy() override { trace += "destroy "; }
};
REGISTER(Tracer);

class WorldTest : public testing::Test {
 protected:
  WorldTest() { trace.clear(); }
  std::string Taken() { return std::exchange(trace, {}); }
  World world;
};

TEST_F(WorldTest, CallsTheHooksOfALifeInOrder) {
  const Ref<Object> parent = Object::Make("parent");
  parent->Hide();
  const Ref<Object> child = Object::Make("child", parent.Get());
  const Ref<Tracer> tracer = child->Add<Tracer>();
  world.Step(0.016f);
  EXPECT_EQ(Taken(), "");

  parent->Show();
  EXPECT_EQ(Taken(), "create show ");
  world.Step(0.016f);
  EXPECT_EQ(Taken(), "start frame late ");
  parent->Hide();
  child->Hide();
  child->Show();
  EXPECT_EQ(Taken(), "hide ");
  parent->Show();
  world.Step(0.016f);
  EXPECT_EQ(Taken(), "show frame late ");

  tracer->SetEnabled(false);
  world.Step(0.016f);
  EXPECT_EQ(Taken(), "");

  child->Destroy();
  EXPECT_FALSE(child);
  EXPECT_FALSE(tracer);
  EXPECT_THROW(tracer->SetEnabled(true), MissingReference);
  EXPECT_EQ(Taken(), "hide ");
  world.Step(0.016f);
  EXPECT_EQ(Taken(), "destroy ");
  EXPECT_TRUE(parent->Children().empty());
}

TEST_F(WorldTest, AFailingCallEndsOnlyItself) {
  class Failing : public Tracer {
   public:
    void OnFrame() override { Ref<Object>()->Hide(); }
  };
  const Ref<Object> object = Object::Make("bad");
  object->Add<Tracer>();
  std::string said;
  const Log::Capture capture([&](Log::Level, std::string_view line) { said += line; });
  const Ref<Object> other = Object::Make("good");
  Event<> event;
  event.Add(object->Get<Tracer>().Get(), [] { Ref<Object>()->Hide(); });
  event.Add(other->Add<Tracer>().Get(), [] { trace += "heard "; });
  Taken();
  event();
  EXPECT_EQ(Taken(), "heard ");
  EXPECT_NE(said.find("Tracer on bad"), std::string::npos) << said;
}

TEST_F(WorldTest, ListsComponentsByClassInTheOrderOfTheirMaking) {
  const Ref<Object> a = Object::Make("a"), b = Object::Make("b");
  a->Add<Tracer>();
  EXPECT_EQ(world.AllOf<Tracer>().size(), 1u);
  b->Add<Tracer>();
  a->Hide();
  EXPECT_EQ(world.AllOf<Tracer>().size(), 2u);
  EXPECT_EQ(world.Find<Tracer>()->object, b.Get());
  EXPECT_EQ(world.Find<Tracer>(true)->object, a.Get());
  a->Destroy();
  world.Step(0);
  EXPECT_EQ(world.Find<Tracer>(true)->object, b.Get());
}

TEST_F(WorldTest, ChangesParentsWithOrWithoutTheWorldPlace) {
  const Ref<Object> mirrored = Object::Make("mirrored");
  mirrored->SetLocalPosition({10, 0});
  mirrored->SetLocalScale({-2, 2, 1});
  mirrored->SetLocalTurn(30);
  const Ref<Object> child = Object::Make("child");
  child->SetLocalPosition({1, 2, 3});
  child->SetLocalTurn(15);

  child->MoveUnder(mirrored.Get());
  EXPECT_EQ(child->WorldPosition(), Vec3(1, 2, 3));
  EXPECT_NEAR(child->WorldTurn(), 15, 1e-3);
  EXPECT_EQ(child->WorldScale(), Vec3(1, 1, 1));

  child->PlaceUnder(nullptr);
  child->SetLocalPosition({1, 0});
  child->SetLocalScale(1);
  child->PlaceUnder(mirrored.Get());
  EXPECT_EQ(child->LocalPosition(), Vec3(1, 0));
  EXPECT_NEAR(child->WorldPosition().x, 10 - 2 * std::cos(30 * 0.0174533f), 1e-4);
  EXPECT_THROW(mirrored->PlaceUnder(child.Get()), std::logic_error);
}

}  // namespace
}  // namespace kestrune
