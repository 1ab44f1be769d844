#include <gtest/gtest.h>

#include "engine/scene/World.h"
#include "engine/tween/Tween.h"

namespace kestrune {
namespace {

class Lamp : public Component {
  CONTENT(Lamp);

 public:
  float Glow = 0;
  struct Color Color;
  Vec2 Size() const { return size; }
  void SetSize(Vec2 newSize) { size = newSize; }
  std::string trace;

 private:
  Vec2 size{1, 1};
};
REGISTER(Lamp);

class TweenTest : public testing::Test {
 protected:
  void Run(float seconds) {
    for (int i = 0; i < int(seconds * 20 + 0.5f); ++i) world.Step(0.05f);
  }
  std::function<void()> Write(std::string word) {
    return [this, word] { lamp->trace += word + " "; };
  }
  World world;
  Ref<Object> object = Object::Make("lamp");
  Ref<Lamp> lamp = object->Add<Lamp>();
};

TEST_F(TweenTest, StartsFromTheValueFoundAtItsFirstStepAndEndsExactlyThere) {
  Tween::Move(object, {0.3f, 0.7f, 0}, 1).Ease(Ease::Linear).OnDone(lamp.Get(), Write("done"));
  object->SetLocalPosition({1.3f, 0.7f, 0});
  Run(0.5f);
  EXPECT_EQ(object->LocalPosition(), Vec3(0.8f, 0.7f, 0));
  EXPECT_EQ(lamp->trace, "");
  Run(1);
  EXPECT_EQ(object->LocalPosition().x, 0.3f);
  EXPECT_EQ(lamp->trace, "done ");
}

TEST_F(TweenTest, MovesSingleAxesSideBySide) {
  Tween::MoveX(object, 4, 0.5f);
  Tween::MoveLocalY(object, -2, 1);
  Run(2);
  EXPECT_EQ(object->LocalPosition(), Vec3(4, -2, 0));
}

TEST_F(TweenTest, ReachesMethodsMembersAndAnyOtherValue) {
  float free = 1;
  Tween::Size(lamp, Vec2{3, 4}, 0.5f);
  Tween::Fade(lamp, 0.25f, 0.5f);
  Tween::To(lamp, lamp->Glow, 8, 0.5f);
  Tween::To(lamp, [&] { return free; }, [&](float value) { free = value; }, 5, 0.5f);
  Run(1);
  EXPECT_EQ(lamp->Size(), (Vec2{3, 4}));
  EXPECT_EQ(lamp->Color, (Color{1, 1, 1, 0.25f}));
  EXPECT_EQ(lamp->Glow, 8);
  EXPECT_EQ(free, 5);
}

TEST_F(TweenTest, TheLaterStartedOfTwoWinsWhileBothRun) {
  Tween::Scale(object, 9, 2);
  Run(0.5f);
  Tween::Scale(object, 0, 0.5f);
  Run(0.5f);
  EXPECT_EQ(object->LocalScale().x, 0);
  Run(2);
  EXPECT_EQ(object->LocalScale().x, 9);
}

TEST_F(TweenTest, GameTimeStandsStillWhileRealTimeRunsOn) {
  Time::SetScale(0);
  Tween::MoveX(object, 1, 0.5f);
  Tween::MoveY(object, 1, 0.5f).RealTime();
  Run(1);
  EXPECT_EQ(object->LocalPosition(), Vec3(0, 1, 0));
  Time::SetScale(1);
}

TEST_F(TweenTest, EndsTogetherWithAnEquallyLongWait) {
  class Waiter : public Component {
   public:
    static Routine Watch(Tween tween, bool* wasDone) {
      co_await Seconds{0.3f};
      *wasDone = tween.IsDone();
    }
  };
  bool wasDone = false;
  lamp->StartRoutine(Waiter::Watch(Tween::MoveX(object, 1, 0.3f), &wasDone));
  Run(0.5f);
  EXPECT_TRUE(wasDone);
}

TEST_F(TweenTest, KillingLeavesTheValueAndCallsNothing) {
  const auto start = [&] { return Tween::MoveX(object, 10, 1).Ease(Ease::Linear).OnDone(lamp.Get(), Write("done")); };
  const std::pair<const char*, std::function<void(Tween)>> ways[] = {
      {"by handle", [](Tween tween) { tween.Kill(); }},
      {"by target", [&](Tween) { Tween::KillOn(lamp); }},
      {"with everything below", [&](Tween) { Tween::KillAll(object.Get()); }},
  };
  for (const auto& [way, kill] : ways) {
    SCOPED_TRACE(way);
    object->SetLocalPosition({});
    const Tween tween = start();
    Run(0.5f);
    kill(tween);
    EXPECT_TRUE(tween.IsDone());
    Run(1);
    EXPECT_NEAR(object->LocalPosition().x, 5, 0.01f);
  }
  EXPECT_EQ(lamp->trace, "");
}

TEST_F(TweenTest, RunsOnWhileHiddenAndEndsSilentlyWithItsTarget) {
  const Ref<Object> other = Object::Make("other");
  Tween::MoveX(object, 1, 0.5f).OnDone(Write("hidden"));
  Tween::MoveX(other, 1, 0.5f).OnDone(Write("destroyed"));
  object->Hide();
  other->Destroy();
  Run(1);
  EXPECT_EQ(lamp->trace, "hidden ");
}

TEST_F(TweenTest, SequencesRunTheirPartsInOrderEvenThroughALongFrame) {
  for (const float frame : {0.02f, 0.1f}) {
    SCOPED_TRACE(frame);
    object->SetLocalPosition({});
    lamp->trace.clear();
    Tween::Sequence()
        .Append(Tween::MoveX(object, 2, 0.03f).OnDone(Write("moved")))
        .Join(Tween::Scale(object, 3, 0.01f).OnDone(Write("scaled")))
        .Then(Write("then"))
        .Append(Tween::MoveX(object, 5, 0.02f).OnDone(Write("further")))
        .Wait(0.02f)
        .OnDone(lamp.Get(), Write("end"));
    for (int i = 0; i < 10; ++i) world.Step(frame);
    EXPECT_EQ(object->LocalPosition().x, 5);
    EXPECT_EQ(object->LocalScale().x, 3);
    EXPECT_EQ(lamp->trace, frame < 0.05f ? "scaled moved then further end " : "moved scaled then further end ");
  }
}

TEST_F(TweenTest, ASequenceEndsWithTheLastOfItsTargets) {
  const Ref<Object> other = Object::Make("other");
  Tween::Sequence()
      .Append(Tween::MoveX(object, 2, 0.1f))
      .Join(Tween::MoveX(other, 2, 0.1f))
      .Wait(1)
      .Then(Write("one left"))
      .Wait(1)
      .Then(Write("none left"));
  Run(0.5f);
  Tween::KillAll(other.Get());
  Run(1);
  Tween::KillAll(object.Get());
  Run(2);
  EXPECT_EQ(lamp->trace, "one left ");
}

TEST_F(TweenTest, ShakesPunchesAndJumpsSwingAndEndExactly) {
  const Vec3 rest{1.1f, 2.3f, 0};
  struct Case {
    const char* name;
    std::function<void()> start;
    Vec3 end;
  };
  const Case cases[] = {
      {"shake", [&] { Tween::ShakePlace(object, 0.5f, {3, 3}); }, rest},
      {"jump", [&] { Tween::Jump(object, {7, 2.3f, 0}, 2.5f, 0.5f); }, {7, 2.3f, 0}},
  };
  for (const Case& swing : cases) {
    SCOPED_TRACE(swing.name);
    object->SetLocalPosition(rest);
    swing.start();
    float highest = 0;
    for (int i = 0; i < 30; ++i) {
      world.Step(0.02f);
      highest = std::max(highest, std::abs(object->LocalPosition().y - rest.y));
    }
    EXPECT_GT(highest, 0.8f);
    EXPECT_LE(highest, 3);
    EXPECT_EQ(object->LocalPosition().x, swing.end.x);
    EXPECT_EQ(object->LocalPosition().y, swing.end.y);
  }
  Tween::PunchScale(object, {0.5f, 0.5f, 0}, 0.3f);
  Run(0.05f);
  EXPECT_GT(object->LocalScale().x, 1.2f);
  Run(0.5f);
  EXPECT_EQ(object->LocalScale().x, 1);
}

TEST_F(TweenTest, CallbacksMayKillDestroyAndStartAnew) {
  int rounds = 0;
  std::function<void()> again = [&] {
    Tween::KillAll(object.Get());
    if (++rounds < 3)
      Tween::MoveX(object, float(rounds), 0.1f).OnDone(again);
    else
      object->Destroy();
  };
  Tween::Sequence().Append(Tween::MoveX(object, 5, 0.1f).OnDone(again)).Wait(0.1f).Then(Write("never"));
  Run(1);
  EXPECT_EQ(rounds, 3);
  EXPECT_FALSE(object);
}

TEST_F(TweenTest, AFailingSetterEndsOnlyItsOwnTween) {
  int calls = 0;
  Tween::To(lamp, [] { return 0.0f; }, [&](float) { ++calls, Ref<Object>()->Hide(); }, 1, 1);
  Tween::MoveX(object, 1, 0.5f);
  Run(1);
  EXPECT_EQ(calls, 1);
  EXPECT_EQ(object->LocalPosition().x, 1);
}

// A hero or a boss is shaken as well, and a replayed battle has to go the same way.
TEST(ShakeTest, GoesTheSameWayWhateverElseHasMoved) {
  const auto shaken = [](int others) {
    World world;
    const Ref<Object> object = Object::Make("shaken"), other = Object::Make("other");
    for (; others > 0; --others) {
      Tween::Move(other, {1, 1}, 0.1f);
      for (int i = 0; i < 4; ++i) world.Step(0.05f);
    }
    Tween::ShakePlace(object, 1, {1, 1});
    world.Step(0.15f);
    return object->LocalPosition();
  };
  const Vec3 place = shaken(0);
  EXPECT_NE(place, Vec3());
  EXPECT_EQ(shaken(1), place);
  EXPECT_EQ(shaken(2), place);
}

TEST(EaseTest, EveryEaseGoesFromStartToEndWithoutLeaps) {
  for (const auto& [name, value] : NamesOf(Ease{}).All()) {
    SCOPED_TRACE(name);
    const Ease ease = Ease(value);
    EXPECT_EQ(Eased(ease, 0), 0);
    EXPECT_EQ(Eased(ease, 1), 1);
    for (float t = 0; t < 0.9995f; t += 0.001f) EXPECT_NEAR(Eased(ease, t), Eased(ease, t + 0.001f), 0.05f) << t;
  }
  EXPECT_FLOAT_EQ(Eased(Ease::InQuint, 0.5f), 0.03125f);
  EXPECT_FLOAT_EQ(Eased(Ease::InOutSine, 0.25f), (1 - std::sqrt(0.5f)) / 2);
  EXPECT_LT(Eased(Ease::InBack, 0.3f), -0.05f);
  EXPECT_FLOAT_EQ(Eased(Ease::OutBounce, 1 / 2.75f), 1);
}

TEST(CurveTest, RunsSmoothlyThroughItsPoints) {
  const Curve curve(std::vector<Vec2>{{0, 0}, {0.25f, 1.5f}, {1, 1}});
  EXPECT_FLOAT_EQ(curve.At(0.25f), 1.5f);
  EXPECT_FLOAT_EQ(curve.At(-1), 0);
  EXPECT_FLOAT_EQ(curve.At(2), 1);
  for (float t = 0; t < 1; t += 0.001f) EXPECT_NEAR(curve.At(t), curve.At(t + 0.001f), 0.02f);
}

}  // namespace
}  // namespace kestrune
