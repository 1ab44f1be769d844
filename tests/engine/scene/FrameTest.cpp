/*
 * Checks in which order World::Step runs the parts of a frame, and into how many physics steps it
 * divides one. In the first test each part adds a word to trace when its turn comes, so a single
 * step yields the whole order as one line.
 */
#include <gtest/gtest.h>

#include "engine/draw/Input.h"
#include "engine/physics/Colliders.h"
#include "engine/scene/ContentFiles.h"
#include "engine/scene/World.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Touches.h"

namespace kestrune {
namespace {

std::string trace;

// Takes part in every moment of a frame.
class Witness : public Component {
  CONTENT(Witness);

 public:
  // Tells whether the back key already counts as pressed, which shows that input is handled before
  // contacts.
  void OnTriggerEnter(Collider&) override { trace += Touches::BackPressed() ? "input contact " : "contact "; }
  void OnFrame() override { trace += "frame "; }
  void OnLateFrame() override { trace += "late "; }
  void OnDestroy() override { trace += "destroy "; }
  // The routine keeps just the pointer, so word must outlive the wait; the literals used here do.
  template <class Wait>
  Routine SayAfter(Wait wait, const char* word) {
    co_await wait;
    trace += word;
  }
};
REGISTER(Witness);

TEST(Frame, RunsItsPartsInTheirOrder) {
  ContentFiles::Put("skeletons/Blink.json",
                    R"({"bones": {"root": {}}, "slots": {}, "animations": {"on": {"seconds": 0.01}}})");
  World world;
  const Ref<Object> object = Object::Make("witness"), leaving = Object::Make("leaving");
  const Ref<Witness> witness = object->Add<Witness>();
  leaving->Add<Witness>();

  // Everything is set up in another order than the one in which it has to come.
  witness->StartRoutine(witness->SayAfter(EndOfFrame{}, "end "));
  Rect& rect = Rect::Of(*object);
  rect.OnResized.Add(witness.Get(), [] { trace += "layout "; });
  rect.SetSize({5, 5});
  // Destroyed before the step, it takes no part in the frame, hence one "frame" and one "late",
  // but its OnDestroy waits until after the late part.
  leaving->Destroy();
  witness->StartRoutine(witness->SayAfter(NextFrame{}, "routine "));
  const Ref<Skeleton> figure = object->Add<Skeleton>();
  figure->SetData(SkeletonData::Find("Blink"));
  figure->Set("on");
  figure->OnAnyComplete.Add(witness.Get(), [] { trace += "skeleton "; });
  // Tween and animation both last 0.01 seconds, so they complete within the one step of 0.03.
  Tween::Turn(object, 90, 0.01f).OnDone([] { trace += "tween "; });
  object->Add<CircleCollider>();
  const Ref<Object> body = Object::Make("body");
  body->Hide();
  body->Add<CircleCollider>()->Layer = CollisionLayer::Body;
  body->Show();
  Input::Add({.kind = InputEvent::Kind::KeyDown, .key = Key::Back});

  trace.clear();
  world.Step(0.03f);
  EXPECT_EQ(trace, "input contact frame tween skeleton routine late destroy layout end ");
  // The skeleton put in above would otherwise remain for later tests.
  ContentFiles::RemovePut();
}

TEST(Frame, MovesTheWorldInAsManyStepsOnEveryDeviceAndAtEverySpeed) {
  const World world;
  // The expected count is 60 * speed / frames, rounded, but at least 1: 15 frames at speed 2 give
  // 8, 50 frames give 1.2 and so 1, and 60 frames at speed 1.5 give 2.
  const auto stepsIn = [](float frames, float speed) {
    Time::SetScale(speed);
    return World::StepsIn(1 / frames);
  };
  EXPECT_EQ(stepsIn(120, 1), 1);
  EXPECT_EQ(stepsIn(60, 1), 1);
  // A frame that comes a little late, or while the game stands still, also has one step.
  EXPECT_EQ(stepsIn(50, 1), 1);
  EXPECT_EQ(stepsIn(60, 0), 1);
  EXPECT_EQ(stepsIn(60, 1.5f), 2);
  EXPECT_EQ(stepsIn(60, 2), 2);
  EXPECT_EQ(stepsIn(30, 1), 2);
  EXPECT_EQ(stepsIn(15, 2), 8);
}

}  // namespace
}  // namespace kestrune
