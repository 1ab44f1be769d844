#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/draw/Input.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Window.h"

static int picturesASecond = 0;
// Replaces the library's function, so that the tests choose the screen's refresh rate.
extern "C" int SDL_GetCurrentDisplayMode(int, SDL_DisplayMode* mode) {
  mode->refresh_rate = picturesASecond;
  return 0;
}

namespace kestrune {
namespace {

TEST(Window, AFastScreenShowsEachPictureForSeveralRefreshes) {
  const auto window = Window::Open("Test", {100, 200});
  ASSERT_TRUE(window);
  const struct {
    int picturesASecond;
    const char* wayland;
    int interval;
  } cases[] = {{60, "", 1}, {100, "", 1}, {144, "", 2}, {240, "", 4}, {240, "wayland-0", 1}, {0, "", 1}};
  for (const auto& [rate, wayland, interval] : cases) {
    picturesASecond = rate;
    *wayland ? setenv("WAYLAND_DISPLAY", wayland, true) : unsetenv("WAYLAND_DISPLAY");
    SDL_Event moved{.type = SDL_WINDOWEVENT};
    SDL_PushEvent(&moved);
    window->PumpEvents();
    EXPECT_EQ(SDL_GL_GetSwapInterval(), interval) << rate << " " << wayland;
  }
  unsetenv("WAYLAND_DISPLAY");
  Screen::SetSize(ReferenceSize);
}

TEST(Window, TurnsWhatTheSystemTellsIntoInput) {
  const auto window = Window::Open("Test", {100, 200});
  ASSERT_TRUE(window);
  SDL_Event event{};
  const auto tell = [&](SDL_EventType type) {
    Input::Take();
    event.type = type;
    SDL_PushEvent(&event);
    window->PumpEvents();
    event = {};
    const std::vector<InputEvent> input = Input::Take();
    return input.empty() ? InputEvent{} : input.back();
  };

  event.tfinger.fingerId = 1;
  event.tfinger.x = event.tfinger.y = 0.25f;
  const InputEvent finger = tell(SDL_FINGERDOWN);
  EXPECT_EQ(finger.finger, 2) << "the mouse is the first one";
  EXPECT_EQ(finger.position, Vec2(25, 150));
  event.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
  EXPECT_EQ(tell(SDL_WINDOWEVENT).kind, InputEvent::Kind::KeysLost) << "the finger is still there";
  event.window.event = SDL_WINDOWEVENT_MINIMIZED;
  EXPECT_EQ(tell(SDL_WINDOWEVENT).kind, InputEvent::Kind::TouchLost);
  for (const bool isHeld : {false, true}) {
    event.tfinger.touchId = SDL_MOUSE_TOUCHID;
    EXPECT_EQ(tell(SDL_FINGERDOWN).finger, 0);
    if (!isHeld) {
      event.tfinger.touchId = SDL_MOUSE_TOUCHID;
      EXPECT_EQ(tell(SDL_FINGERUP).kind, InputEvent::Kind::TouchUp);
    }
    event.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
    EXPECT_EQ(tell(SDL_WINDOWEVENT).kind, isHeld ? InputEvent::Kind::TouchLost : InputEvent::Kind::KeysLost);
  }
  EXPECT_TRUE(SDL_IsScreenSaverEnabled()) << "a laptop may sleep meanwhile";
  // Without this the sound would stay paused in the tests that follow.
  event.window.event = SDL_WINDOWEVENT_RESTORED;
  tell(SDL_WINDOWEVENT);

  constexpr SDL_Keycode RussianM = 0x43c;
  const std::tuple<SDL_Keycode, int, Key> keys[] = {{SDLK_AC_BACK, 0, Key::Back},
                                                    {SDLK_v, KMOD_LCTRL, Key::Paste},
                                                    {SDLK_v, 0, Key::Other},
                                                    {RussianM, KMOD_LCTRL, Key::Paste}};
  for (const auto& [symbol, modifiers, key] : keys) {
    event.key.keysym.scancode = SDL_SCANCODE_V;
    event.key.keysym.sym = symbol;
    event.key.keysym.mod = Uint16(modifiers);
    EXPECT_EQ(tell(SDL_KEYDOWN).key, key);
  }
  for (const char* typed : {"", "m"}) {
    event.text.text[0] = 'm';
    EXPECT_EQ(tell(SDL_TEXTINPUT).text, typed);
    tell(SDL_KEYUP);
  }
  for (const SDL_Keycode symbol : {SDLK_ESCAPE, SDLK_BACKSPACE}) {
    event.key.keysym.sym = symbol;
    event.key.repeat = 1;
    EXPECT_EQ(tell(SDL_KEYDOWN).kind == InputEvent::Kind::KeyDown, symbol == SDLK_BACKSPACE);
  }

  // Some input methods hold a whole sentence until it is done.
  const std::string sentence(100, 'a');
  event.editExt.text = SDL_strdup(sentence.c_str());
  EXPECT_EQ(tell(SDL_TEXTEDITING_EXT).text, sentence);

  for (const auto& [copied, pasted] : {std::pair{"two\nlines\r\n", "two\nlines"}, {"\n", ""}}) {
    Window::SetClipboard(copied);
    EXPECT_EQ(Window::Clipboard(), pasted);
  }
  Screen::SetSize(ReferenceSize);
}

}  // namespace
}  // namespace kestrune
