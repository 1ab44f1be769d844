#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/draw/Camera.h"
#include "engine/draw/DrawingSystem.h"
#include "engine/draw/Pages.h"
#include "engine/draw/Screen.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Window.h"
#include "engine/scene/World.h"

namespace kestrune {
namespace {

void Push(Uint8 windowEvent) {
  SDL_Event event{};
  event.type = SDL_WINDOWEVENT;
  event.window.event = windowEvent;
  SDL_PushEvent(&event);
}

TEST(DrawingSystem, DrawsAPictureOnlyWhenItDiffersFromTheOneInSight) {
  const auto window = Window::Open("Test", {90, 160});
  ASSERT_TRUE(window);
  World world;
  const Ref<Camera> camera = Object::Make("camera")->Add<Camera>();
  const Ref<Object> square = Object::Make("square");
  const Ref<SpriteRenderer> look = square->Add<SpriteRenderer>();
  look->Sprite = Sprite::Find("white");
  look->Size = {1, 1};

  // How many of the next ten frames are drawn.
  const auto drawn = [&] {
    const int before = window->Pictures();
    for (int i = 0; i < 10; ++i) {
      window->PumpEvents();
      world.Step(0.016f);
    }
    return window->Pictures() - before;
  };
  EXPECT_EQ(drawn(), 1) << "the first picture";
  const std::uint32_t ink[] = {~0u};
  const std::pair<const char*, std::function<void()>> changes[] = {
      {"something moves", [&] { square->Translate({0.1f, 0}); }},
      {"a colour", [&] { look->Color.a = 0.5f; }},
      {"the camera", [&] { camera->object->Translate({0.1f, 0}); }},
      {"it loses its colours", [&] { camera->Saturation = 0; }},
      {"the background", [&] { camera->Background = {1, 0, 0, 1}; }},
      {"nothing is left", [&] { square->Hide(); }},
      {"letters where others stood", [&] { Pages::Paint(Sprite::Glow().page, 100, 100, 1, 1, ink); }},
      {"uncovered by another window", [] { Push(SDL_WINDOWEVENT_EXPOSED); }},
      {"restored", [] { Push(SDL_WINDOWEVENT_RESTORED); }},
      {"another size", [&] { SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), 80, 160); }},
  };
  for (const auto& [what, change] : changes) {
    EXPECT_EQ(drawn(), 0) << "before " << what;
    change();
    EXPECT_EQ(drawn(), 1) << what;
  }

  DrawingSystem::Current()->DrawFrame();
  EXPECT_EQ(drawn(), 0) << "a screenshot shows nothing";

  for (int i = 0; i < 3; ++i) {
    camera->object->Translate({0.1f, 0});
    world.Step(0.016f);
  }
  camera->SetEnabled(false);
  EXPECT_EQ(drawn(), 1) << "the camera is switched off in mid-flight";
  EXPECT_EQ(drawn(), 0) << "while it is off";
  Screen::SetSize(ReferenceSize);
}

}  // namespace
}  // namespace kestrune
