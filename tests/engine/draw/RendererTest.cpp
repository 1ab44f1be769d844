#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/draw/Camera.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Png.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/draw/TextLayout.h"
#include "engine/draw/Veil.h"
#include "engine/draw/Window.h"
#include "engine/scene/World.h"

namespace kestrune {
namespace {

// A window of 100 x 100 pixels that shows 100 x 100 units of the world.
class RendererTest : public testing::Test {
 protected:
  void SetUp() override {
    window = Window::Open("Test", {100, 100});
    ASSERT_TRUE(window);
  }
  void TearDown() override { Screen::SetSize(ReferenceSize); }

  void Area(float x, const Look& look) { painter.Draw(Sprite::White(), {}, {{x, 0}, {x + 10, 100}}, look); }
  Pixels Draw(float saturation = 1) {
    window->GetRenderer().Begin({0, 0, 0, 1});
    window->GetRenderer().Draw(painter, {{0, 0}, {100, 100}}, saturation);
    return window->GetRenderer().ReadScreen();
  }
  static int Red(const Pixels& pixels, int x, int y = 50) { return int(pixels.colors.at(y * 100 + x) & 0xff); }
  static int Green(const Pixels& pixels, int x, int y = 50) { return int(pixels.colors.at(y * 100 + x) >> 8 & 0xff); }

  std::unique_ptr<Window> window;
  Painter painter;
};

TEST_F(RendererTest, DrawsEveryLookInOneCall) {
  Area(0, {.color = {1, 0, 0, 0.5f}});
  Area(10, {.overlay = {0, 1, 0, 0.75f}});
  Area(20, {.dissolve = 1});
  Area(30, {.color = {0.5f, 0, 0, 1}});
  Area(30, {.color = {0.25f, 0.5f, 0, 1}, .glow = true});
  const Pixels pixels = Draw();
  EXPECT_NEAR(Red(pixels, 5), 128, 1);
  EXPECT_NEAR(Red(pixels, 15), 64, 1);
  EXPECT_EQ(Green(pixels, 15), 255);
  EXPECT_EQ(Red(pixels, 25), 0);
  EXPECT_NEAR(Red(pixels, 35), 192, 1);
  EXPECT_NEAR(Green(pixels, 35), 128, 1);
  EXPECT_EQ(Screen::DrawCalls(), 1);
}

TEST_F(RendererTest, TakesTheColourOutOfThePicture) {
  Area(0, {.color = {1, 0, 0, 1}});
  const Pixels pixels = Draw(0);
  EXPECT_NEAR(Red(pixels, 5), 76, 1);
  EXPECT_EQ(Green(pixels, 5), Red(pixels, 5));
}

TEST_F(RendererTest, DissolvesMoreAndMore) {
  int last = 101;
  for (const float share : {0.0f, 0.3f, 0.6f, 1.0f}) {
    painter.Clear();
    painter.Draw(*Sprite::Find("panel"), {}, {{0, 0}, {100, 100}}, {.dissolve = share});
    const Pixels pixels = Draw();
    int left = 0;
    for (int i = 0; i < 100; ++i) left += Red(pixels, i, i) > 0;
    EXPECT_LT(left, last) << share;
    last = left;
  }
  EXPECT_EQ(last, 0);
}

TEST_F(RendererTest, VeilsCoverTheScreenFromOneCornerToTheOther) {
  World world;
  const Ref<Camera> camera = Object::Make("camera")->Add<Camera>();
  camera->ForInterface = true;
  const Ref<Veil> veil = Object::Make("veil")->Add<Veil>();
  veil->Color = {1, 0, 0, 1};
  const auto covered = [&](float factor, int from) {
    veil->Factor = factor;
    painter.Clear();
    veil->Draw(painter);
    window->GetRenderer().Begin({0, 0, 0, 1});
    window->GetRenderer().Draw(painter, camera->View(), 1);
    const Pixels pixels = window->GetRenderer().ReadScreen();
    int count = 0;
    for (int i = from; i < from + 20; ++i) count += Red(pixels, i, 99 - i) == 255;
    return count;
  };
  EXPECT_EQ(covered(0, 0), 0);
  EXPECT_EQ(covered(0.5f, 0), 20);
  EXPECT_EQ(covered(0.5f, 80), 0);
  EXPECT_EQ(covered(1, 80), 20);
  veil->object->SetLocalScale(-1);
  EXPECT_EQ(covered(0.5f, 0), 0);
  EXPECT_EQ(covered(0.5f, 80), 20);
}

TEST_F(RendererTest, DrawsTheSameWithNewGraphics) {
  // A sprite from an atlas, and letters and an emoji, which are painted at run time.
  painter.Draw(*Sprite::Find("panel"), {}, {{0, 0}, {100, 50}});
  TextLayout text;
  text.SetText("Hi \U0001F409");
  text.SetStyle({.size = 30});
  text.Draw(painter, {}, {{0, 50}, {100, 100}});
  const Pixels before = Draw();
  ASSERT_TRUE(Red(before, 50, 75));
  ASSERT_TRUE(std::ranges::any_of(before.colors.begin(), before.colors.begin() + 5000,
                                  [](auto color) { return color & 0xff; }));

  // A phone may lose the graphics of a game that is put aside. The library then makes new ones.
  SDL_Window* const place = SDL_GL_GetCurrentWindow();
  SDL_GL_DeleteContext(SDL_GL_GetCurrentContext());
  SDL_GL_CreateContext(place);
  SDL_Event event{.type = SDL_RENDER_DEVICE_RESET};
  SDL_PushEvent(&event);
  window->PumpEvents();
  EXPECT_TRUE(Draw().colors == before.colors);

  window.reset();
  window = Window::Open("Test", {100, 100});
  ASSERT_TRUE(window);
  EXPECT_TRUE(Draw().colors == before.colors);
}

}  // namespace
}  // namespace kestrune
