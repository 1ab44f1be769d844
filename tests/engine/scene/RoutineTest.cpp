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
  Routine HideSelf() {
    const Farewell farewell{this};
    object->Hide();
    trace += "hidden ";
    co_await NextFrame{};
    trace += "never ";
  }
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
  EXPECT_TRUE(host->StartRoutine(host->Count(5)).IsDone());
  parent->Show();
  world.Step(0.1f);
  EXPECT_EQ(Taken(), "");
}

TEST_F(RoutineTest, FinishesItsStretchAfterHidingOrDestroyingItsOwnObject) {
  host->StartRoutine(host->HideSelf());
  EXPECT_EQ(Taken(), "hidden end ");
}

TEST_F(RoutineTest, WaitsInGameTimeOrRealTime) {
  host->StartRoutine(host->Timed());
  host->StartRoutine(host->Real());
  Time::SetScale(0);
  Run(1);
  EXPECT_EQ(Taken(), "real ");
  Time::SetScale(2);
  Run(0.4f);
  EXPECT_EQ(Taken(), "");
  Run(0.2f);
  EXPECT_EQ(Taken(), "game ");
}

TEST_F(RoutineTest, AwaitsOthersAsItsPartOrByHandle) {
  host->StartRoutine(host->CatchInner());
  world.Step(0.1f);
  EXPECT_EQ(Taken(), "caught ");
  Run(1.3f);
  EXPECT_EQ(Taken(), "game joined ");
  EXPECT_EQ(RoutineRunner::Count(), 0u);
}

TEST_F(RoutineTest, LogsAFailureAndEnds) {
  std::string said;
  const Log::Capture capture([&](Log::Level, std::string_view line) { said += line; });
  const RoutineHandle handle = host->StartRoutine(host->Fail());
  world.Step(0.1f);
  EXPECT_TRUE(handle.IsDone());
  EXPECT_NE(said.find("Host on host"), std::string::npos) << said;
}

}  // namespace
}  // namespace kestrune
