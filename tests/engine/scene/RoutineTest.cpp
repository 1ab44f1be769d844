/*
 * Checks when routines of a component start, go on, fail and end. Host offers routines that write
 * into its trace; the tests start them, step the world and compare what was written. StartRoutine
 * runs a routine up to its first wait at once, and the steps of the world carry it on from there.
 */
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/scene/Routine.h"
#include "engine/scene/World.h"

namespace kestrune {
namespace {

class Host : public Component {
  CONTENT(Host);

 public:
  std::string trace;

  // Writes when the routine's locals are destroyed, whether it finished, failed or was stopped, so
  // "end" shows the exact moment.
  struct Farewell {
    Host* host;
    ~Farewell() { host->trace += "end "; }
  };

  Routine Count(int from) {
    const Farewell farewell{this};
    for (int i = from;; ++i) {
      trace += std::to_string(i) + " ";
      co_await NextFrame{};
    }
  }
  Routine Timed() {
    co_await Seconds{1};
    trace += "game ";
  }
  Routine Real() {
    co_await RealSeconds{1};
    trace += "real ";
  }
  // Hiding ends the routine, yet the code already running goes on to the next co_await, so
  // "hidden" comes before "end".
  Routine HideSelf() {
    const Farewell farewell{this};
    object->Hide();
    trace += "hidden ";
    co_await NextFrame{};
    trace += "never ";
  }
  Routine DestroySelf() {
    co_await NextFrame{};
    object->Destroy();
    *witness += "destroyed ";
    co_await NextFrame{};
    *witness += "never ";
  }
  // Belongs to the test, which can read it without going through the destroyed host. Set it before
  // DestroySelf starts.
  std::string* witness = nullptr;
  RoutineHandle own;
  // The first wait is needed: StartRoutine returns the handle for own only once the routine has
  // reached a wait.
  Routine RestartSelf() {
    const Farewell farewell{this};
    co_await NextFrame{};
    StopRoutine(own);
    own = StartRoutine(Count(7));
    trace += "restarted ";
    co_await NextFrame{};
    trace += "never ";
  }
  Routine Await(std::function<bool()> condition) {
    const Farewell farewell{this};
    co_await Until{condition};
    trace += "holds ";
  }
  // Awaited directly, Count is a part of this routine; awaited by its handle, it is a routine in
  // its own right.
  Routine Around(bool asOwnRoutine) {
    if (asOwnRoutine)
      co_await StartRoutine(Count(1));
    else
      co_await Count(1);
  }
  // An empty reference throws MissingReference when used. The wait before it moves the failure
  // into a later step, away from StartRoutine.
  Routine Fail() {
    co_await NextFrame{};
    Ref<Object>()->Hide();
  }
  Routine CatchInner() {
    try {
      co_await Fail();
    } catch (const MissingReference&) {
      trace += "caught ";
    }
    co_await StartRoutine(Timed());
    trace += "joined ";
  }
};
REGISTER(Host);

class RoutineTest : public testing::Test {
 protected:
  // Makes steps of 0.1. The 0.01 taken off absorbs rounding, so 0.2 gives exactly two steps and
  // not a third.
  void Run(float seconds) {
    for (float t = 0; t < seconds - 0.01f; t += 0.1f) world.Step(0.1f);
  }
  std::string Taken() { return std::exchange(host->trace, {}); }
  World world;
  Ref<Host> host = Object::Make("host")->Add<Host>();
};

TEST_F(RoutineTest, RunsAtOnceToItsFirstWaitAndThenOnceAFrame) {
  const RoutineHandle handle = host->StartRoutine(host->Count(1));
  EXPECT_EQ(Taken(), "1 ");
  world.Step(0.1f);
  EXPECT_EQ(Taken(), "2 ");
  host->StopRoutine(handle);
  EXPECT_EQ(Taken(), "end ");
  // Stopping a routine that has ended does nothing.
  host->StopRoutine(handle);
  world.Step(0.1f);
  EXPECT_EQ(Taken(), "");
}

TEST_F(RoutineTest, EndsForGoodWhenAnAncestorIsHidden) {
  const Ref<Object> parent = Object::Make("parent");
  host->object->PlaceUnder(parent.Get());
  host->StartRoutine(host->Count(1));
  parent->Hide();
  EXPECT_EQ(Taken(), "1 end ");
  // On a hidden object the routine does not even begin: the trace has no "5", and the handle is
  // done from the start.
  EXPECT_TRUE(host->StartRoutine(host->Count(5)).IsDone());
  parent->Show();
  world.Step(0.1f);
  EXPECT_EQ(Taken(), "");
}

TEST_F(RoutineTest, RunsOnToItsNextWaitAfterHidingOrDestroyingItsOwnObject) {
  host->StartRoutine(host->HideSelf());
  EXPECT_EQ(Taken(), "hidden end ");

  std::string seen;
  // Without this the next routine would not start, as the host is still hidden.
  host->object->Show();
  host->witness = &seen;
  host->StartRoutine(host->DestroySelf());
  Run(0.3f);
  EXPECT_EQ(seen, "destroyed ");
}

TEST_F(RoutineTest, MayStopItselfAndBeginAnew) {
  host->own = host->StartRoutine(host->RestartSelf());
  // In the first step Count(7) writes its 7 while the old routine is still running, which then
  // ends at its next wait; the second step adds the 8.
  Run(0.2f);
  EXPECT_EQ(Taken(), "7 restarted end 8 ");
}

TEST_F(RoutineTest, AConditionMayHoldFailOrEndItsRoutine) {
  const Log::Capture quiet([](Log::Level, std::string_view) {});
  bool holds = false;
  host->StartRoutine(host->Await([&] { return holds; }));
  Run(0.2f);
  EXPECT_EQ(Taken(), "");
  holds = true;
  Run(0.1f);
  EXPECT_EQ(Taken(), "holds end ");

  // The condition throws on the empty reference, which ends the routine without "holds".
  host->StartRoutine(host->Await([] { return Ref<Object>()->IsShown(); }));
  Run(0.2f);
  EXPECT_EQ(Taken(), "end ");

  // The condition hides its own host and then holds. The hiding wins, so "holds" is not written.
  host->StartRoutine(host->Await([&] { return host->object->Hide(), true; }));
  Run(0.2f);
  EXPECT_EQ(Taken(), "end ");
}

TEST_F(RoutineTest, StoppingARoutineEndsWhatItAwaitsUnlessThatWasStartedSeparately) {
  host->StopRoutine(host->StartRoutine(host->Around(false)));
  Run(0.1f);
  EXPECT_EQ(Taken(), "1 end ");
  host->StopRoutine(host->StartRoutine(host->Around(true)));
  Run(0.1f);
  // Count goes on to 2 after the routine that awaited it was stopped.
  EXPECT_EQ(Taken(), "1 2 ");
}

TEST_F(RoutineTest, WaitsInGameTimeOrRealTime) {
  host->StartRoutine(host->Timed());
  host->StartRoutine(host->Real());
  Time::SetScale(0);
  Run(1);
  EXPECT_EQ(Taken(), "real ");
  Time::SetScale(2);
  // Four steps at double speed make 0.8 seconds of game time, still short of 1; the two after them
  // reach 1.2.
  Run(0.4f);
  EXPECT_EQ(Taken(), "");
  Run(0.2f);
  EXPECT_EQ(Taken(), "game ");
}

TEST_F(RoutineTest, AwaitsOtherRoutinesAsItsPartsOrByHandle) {
  host->StartRoutine(host->CatchInner());
  world.Step(0.1f);
  EXPECT_EQ(Taken(), "caught ");
  Run(1.3f);
  EXPECT_EQ(Taken(), "game joined ");
  // No routine is left over, neither the awaited ones nor the one that awaited them.
  EXPECT_EQ(RoutineRunner::Count(), 0u);
}

TEST_F(RoutineTest, LogsAFailureAndEnds) {
  std::string said;
  const Log::Capture capture([&](Log::Level, std::string_view line) { said += line; });
  const RoutineHandle handle = host->StartRoutine(host->Fail());
  world.Step(0.1f);
  EXPECT_TRUE(handle.IsDone());
  // The line names the component type and the object, so a failure can be traced to its host.
  EXPECT_NE(said.find("Host on host"), std::string::npos) << said;
}

}  // namespace
}  // namespace kestrune
