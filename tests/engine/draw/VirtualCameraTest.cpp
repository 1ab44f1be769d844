#include <gtest/gtest.h>

#include "engine/draw/Camera.h"
#include "engine/draw/VirtualCamera.h"
#include "engine/physics/Colliders.h"
#include "engine/scene/World.h"
#include "engine/tween/Tween.h"

namespace kestrune {
namespace {

// The screen is 720 x 1280, so a view of height 16 is 9 wide.
class VirtualCameraTest : public testing::Test {
 protected:
  VirtualCameraTest() {
    main->Size = 8;
    main->Follow = hero;
  }
  static Ref<VirtualCamera> Make(int priority) {
    const Ref<VirtualCamera> made = Object::Make("virtual camera")->Add<VirtualCamera>();
    made->Priority = priority;
    return made;
  }
  void Run(float seconds) {
    for (; seconds > 0.001f; seconds -= 0.02f) world.Step(0.02f);
  }
  Vec2 Middle() const { return camera->View().Center(); }

  World world;
  Ref<Camera> camera = Object::Make("camera")->Add<Camera>();
  Ref<Object> hero = Object::Make("hero");
  Ref<VirtualCamera> main = Make(10);
};

TEST_F(VirtualCameraTest, FollowsItsTargetOutsideTheDeadZone) {
  hero->SetWorldPosition({50, 5});
  Run(0.02f);
  EXPECT_EQ(Middle(), Vec2(50, 5));
  EXPECT_EQ(camera->Size, 8);
  main->DeadZone = {0.2f, 0.25f};
  hero->SetWorldPosition({50.8f, 4});
  Run(1);
  EXPECT_EQ(Middle(), Vec2(50, 5));
  // It glides after the hero, and stops where the edge of the zone reaches him.
  hero->SetWorldPosition({54, 5});
  Run(0.02f);
  EXPECT_GT(Middle().x, 50.1f);
  EXPECT_LT(Middle().x, 51);
  Run(2);
  EXPECT_NEAR(Middle().x, 53.1f, 0.001f);
  // The camera does not travel to a target that is suddenly far away, but jumps there.
  hero->SetWorldPosition({-100, 0});
  Run(0.02f);
  EXPECT_EQ(Middle(), Vec2(-100, 0));
}

TEST_F(VirtualCameraTest, StaysInsideItsConfiner) {
  const Ref<BoxCollider> map = Object::Make("map")->Add<BoxCollider>();
  map->Size = {20, 12};
  main->Confiner = map;
  hero->SetWorldPosition({9, 5});
  Run(0.02f);
  // Too low for the view, the map shows evenly above and below.
  EXPECT_EQ(Middle(), Vec2(5.5f, 0));
  map->object->SetWorldPosition({100, 0});
  Run(0.02f);
  EXPECT_EQ(Middle(), Vec2(94.5f, 0));
}

TEST_F(VirtualCameraTest, TheHighestPriorityLeadsAndThePictureGlidesThereInRealTime) {
  const Ref<VirtualCamera> event = Make(5);
  event->object->SetWorldPosition({20, 0});
  event->Size = 4;
  Run(0.02f);
  EXPECT_EQ(Middle(), Vec2(0, 0));
  Time::SetScale(0);
  main->Priority = 0;
  Run(0.3f);
  EXPECT_NEAR(Middle().x, 10, 0.5f);
  EXPECT_NEAR(camera->Size, 6, 0.2f);
  Run(0.4f);
  EXPECT_EQ(Middle(), Vec2(20, 0));
  event->object->Hide();
  Run(0.7f);
  EXPECT_EQ(Middle(), Vec2(0, 0));
}

TEST_F(VirtualCameraTest, ShakesAndZooms) {
  Run(0.02f);
  main->Noise = 2;
  float reach = 0;
  for (int i = 0; i < 50; ++i) {
    Run(0.02f);
    reach = std::max(reach, Middle().Length());
  }
  EXPECT_GT(reach, 0.1f);
  EXPECT_LT(reach, 0.3f);
  main->Noise = 0;
  Tween::Size(main, 4, 0.3f).RealTime();
  Run(0.4f);
  EXPECT_EQ(Middle(), Vec2(0, 0));
  EXPECT_EQ(camera->Size, 4);
}

}  // namespace
}  // namespace kestrune
