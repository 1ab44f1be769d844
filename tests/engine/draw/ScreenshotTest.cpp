#include <gtest/gtest.h>

#include "engine/base/Files.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Png.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Screenshot.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Window.h"
#include "engine/scene/World.h"

namespace kestrune {
namespace {

void MakeCamera(bool forInterface) {
  Object::Make("camera")->Add<Camera>()->ForInterface = forInterface;
}

// A plain square of one world unit around the point.
void MakeSquare(Vec2 at, Color color, Layer layer) {
  const Ref<Object> object = Object::Make("square");
  object->SetLocalPosition(at);
  object->Add<DrawGroup>()->Layer = layer;
  const Ref<SpriteRenderer> square = object->Add<SpriteRenderer>();
  square->Sprite = Sprite::Find("white");
  square->Size = {1, 1};
  square->Color = color;
}

TEST(Screenshot, ShowsTheWorldWithTheInterfaceOverIt) {
  const auto path = Files::DataFolder() / "picture.png";
  World world;
  EXPECT_FALSE(Screenshot::Write(path));

  const auto window = Window::Open("Test", {90, 160});
  ASSERT_TRUE(window);
  MakeCamera(false);
  MakeCamera(true);
  MakeSquare({0, 0}, {1, 0, 0, 1}, Layer::Interface);
  MakeSquare({0.5f, 0}, {0, 1, 0, 1}, Layer::Units);
  world.Step(0.02f);
  ASSERT_TRUE(Screenshot::Write(path));
  Screen::SetSize(ReferenceSize);

  const Pixels pixels = ReadPng(path);
  ASSERT_EQ(pixels.width, 90);
  ASSERT_EQ(pixels.height, 160);
  EXPECT_EQ(pixels.colors[80 * 90 + 46], 0xff0000ffu);
  EXPECT_EQ(pixels.colors[80 * 90 + 51], 0xff00ff00u);
  EXPECT_EQ(pixels.colors[60 * 90 + 46], Camera::OfWorld()->Background.Packed());
}

}  // namespace
}  // namespace kestrune
