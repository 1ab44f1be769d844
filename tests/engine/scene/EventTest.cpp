/*
 * Checks that events and actions bear being changed, freed or left by their owner while they run.
 * Handlers belong to a Subscriber and write into trace, which each test takes and compares.
 */
#include <gtest/gtest.h>

#include "engine/scene/Event.h"
#include "engine/scene/World.h"

namespace kestrune {
namespace {

class Subscriber : public Component {
  CONTENT(Subscriber);
};
REGISTER(Subscriber);

class EventTest : public testing::Test {
 protected:
  // The pointer stays good because the world keeps the object until it is destroyed.
  static Subscriber* Make() { return Object::Make("subscriber")->Add<Subscriber>().Get(); }
  std::string Taken() { return std::exchange(trace, {}); }
  World world;
  std::string trace;
};

TEST_F(EventTest, HandlersMayChangeTheListWhileItIsRaised) {
  Subscriber *first = Make(), *removed = Make(), *destroyed = Make(), *last = Make();
  Event<int> event;
  event.Add(first, [&](int) {
    trace += "first ";
    event.Remove(first);
    event.Remove(removed);
    destroyed->object->Destroy();
    // Handlers added during a raise wait for the next one, and the same owner may have several:
    // event(2) gives "new" twice.
    for (int i = 0; i < 2; ++i) event.Add(last, [&](int) { trace += "new "; });
  });
  event.Add(removed, [&](int) { trace += "removed "; });
  event.Add(destroyed, [&](int) { trace += "destroyed "; });
  event.Add(last, [&](int value) { trace += std::to_string(value) + " "; });
  event(1);
  EXPECT_EQ(Taken(), "first 1 ");
  event(2);
  EXPECT_EQ(Taken(), "2 new new ");
  last->object->Destroy();
  EXPECT_FALSE(event.HasSubscribers());
}

TEST_F(EventTest, AHandlerMayFreeTheEventItself) {
  auto event = std::make_unique<Event<>>();
  // The second handler is still heard, so the raise may not depend on the event living on.
  event->Add(Make(), [&] { event.reset(); });
  event->Add(Make(), [&] { trace += "heard "; });
  (*event)();
  EXPECT_EQ(Taken(), "heard ");
}

TEST_F(EventTest, AnActionRunsOnceMaySetItselfAnewAndEndsWithItsOwner) {
  Subscriber* const owner = Make();
  Action action;
  action = [&] {
    trace += "first ";
    // The first run sets the second action, the second run uses it up, and the third finds
    // nothing.
    action = Action(owner, [&] { trace += "second "; });
  };
  for (int i = 0; i < 3; ++i) action.Run();
  EXPECT_EQ(Taken(), "first second ");

  action = Action(owner, [&] { trace += "never "; });
  owner->object->Destroy();
  action.Run();
  EXPECT_EQ(Taken(), "");
}

}  // namespace
}  // namespace kestrune
