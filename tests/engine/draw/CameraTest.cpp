#include <gtest/gtest.h>

#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/scene/World.h"

namespace kestrune {
namespace {

TEST(Camera, LeadsBetweenWorldViewportScreenAndTheOtherCamera) {
  World world;
  const Ref<Camera> camera = Object::Make("world")->Add<Camera>(), interface = Object::Make("ui")->Add<Camera>();
  interface->ForInterface = true;
  camera->object->SetWorldPosition({100, 50});
  camera->Size = 5;
  EXPECT_EQ(Camera::OfWorld(), camera);
  EXPECT_EQ(Camera::OfInterface(), interface);
  EXPECT_EQ(camera->View().Size(), Vec2(5.625f, 10));
  EXPECT_EQ(camera->WorldToViewport({100, 50}), Vec2(0.5f, 0.5f));
  EXPECT_EQ(camera->WorldToScreen({100, 55}), Vec2(360, 1280));
  EXPECT_EQ(camera->ScreenToWorld({360, 1280}), Vec2(100, 55));
  // Twice as near as the interface: an upper corner leads to the same corner.
  EXPECT_EQ(camera->ToOther(*interface, {102.8125f, 55}), Vec2(5.625f, 10));
  // On a wider screen the interface is still 11.25 units wide.
  Screen::SetSize({1000, 1000});
  EXPECT_EQ(interface->View().Size(), Vec2(11.25f, 11.25f));
  EXPECT_EQ(camera->View().Size(), Vec2(10, 10));
  Screen::SetSize(ReferenceSize);
}

}  // namespace
}  // namespace kestrune
