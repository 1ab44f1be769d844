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

// Does in its hooks what the test wants.
class Puppet : public Component {
  CONTENT(Puppet);

 public:
  std::function<void()> onHide = [] {}, onFrame = [] {}, onLateFrame = [] {}, onDestroy = [] {};
  void OnHide() override { onHide(); }
  void OnFrame() override { onFrame(); }
  void OnLateFrame() override { onLateFrame(); }
  void OnDestroy() override { onDestroy(); }
};
REGISTER(Puppet);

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
  const Ref<Object> object = Object::Make("bad");
  object->Add<Puppet>()->onFrame = [] { Ref<Object>()->Hide(); };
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

  world.Step(0.016f);
  EXPECT_EQ(Taken(), "start start frame frame late late ");
  EXPECT_NE(said.find("Puppet on bad"), std::string::npos) << said;
}

TEST_F(WorldTest, EachObjectIsDestroyedOnceWhoeverAsksAndInWhateverOrder) {
  const Ref<Object> parent = Object::Make("parent");
  const Ref<Object> first = Object::Make("first", parent.Get()), second = Object::Make("second", parent.Get());
  const Ref<Object> other = Object::Make("other");
  for (const Ref<Object>& object : {parent, first, second, other}) object->Add<Tracer>();
  const Ref<Puppet> puppet = parent->Add<Puppet>();
  puppet->onHide = [&] { parent->Destroy(); };
  puppet->onDestroy = [&] {
    second->Destroy();
    other->Destroy();
  };
  Taken();
  parent->Destroy();
  first->Destroy();
  world.Step(0);
  EXPECT_EQ(Taken(), "hide hide hide start frame late destroy hide destroy destroy destroy ");
  EXPECT_TRUE(world.Roots().empty());
}

TEST_F(WorldTest, ChildrenThatLeaveWhenHiddenLeaveNoSiblingShown) {
  const Ref<Object> window = Object::Make("window"), pool = Object::Make("pool");
  pool->Hide();
  for (int i = 0; i < 4; ++i) {
    Object* const icon = Object::Make("icon", window.Get()).Get();
    icon->Add<Puppet>()->onHide = [icon, pool] { icon->PlaceUnder(pool.Get()); };
  }
  window->Hide();
  EXPECT_EQ(pool->Children().size(), 4u);
}

TEST_F(WorldTest, FindsComponentsOnAboveAndBelowAnObject) {
  const Ref<Object> top = Object::Make("top"), middle = Object::Make("middle", top.Get());
  const Ref<Object> bottom = Object::Make("bottom", middle.Get());
  top->Add<Tracer>();
  bottom->Add<Puppet>();
  bottom->Hide();
  EXPECT_FALSE(middle->Get<Tracer>());
  EXPECT_EQ(bottom->GetInParents<Tracer>()->object, top.Get());
  EXPECT_EQ(top->GetInChildren<Puppet>()->object, bottom.Get());
  EXPECT_EQ(middle->GetInChildren<Component>()->object, bottom.Get());
  EXPECT_EQ(top->Find("middle/bottom"), bottom);
}

TEST_F(WorldTest, ADelayedCallMayBeArmedWhileHiddenAndEndsWithItsComponent) {
  const Ref<Object> hidden = Object::Make("hidden"), gone = Object::Make("gone");
  hidden->Hide();
  const Ref<Puppet> waiting = hidden->Add<Puppet>();
  waiting->CallLater(0.15f, [] { trace += "game "; });
  waiting->CallLaterInRealTime(0.15f, [] { trace += "real "; });
  gone->Add<Puppet>()->CallLaterInRealTime(0.15f, [] { trace += "never "; });
  gone->Destroy();
  Time::SetScale(0);
  // However long a frame takes, it counts only up to a limit.
  world.Step(60);
  EXPECT_EQ(Taken(), "");
  world.Step(0.1f);
  EXPECT_EQ(Taken(), "real ");
  Time::SetScale(2);
  world.Step(0.1f);
  EXPECT_EQ(Taken(), "game ");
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
