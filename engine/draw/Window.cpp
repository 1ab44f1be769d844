#include "engine/draw/Window.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <map>
#include <thread>
#include <utility>

#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/draw/Input.h"
#include "engine/draw/Png.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/draw/ScreenSaver.h"
#include "engine/draw/Workspace.h"
#include "engine/scene/PlayedFrame.h"
#include "engine/scene/World.h"
#include "engine/sound/Mixer.h"

namespace kestrune {

namespace {

Vec2 ToPixels(float x, float y) {
  return {x * Screen::Size().x, (1 - y) * Screen::Size().y};
}

Key KeyOf(const SDL_Keysym& symbol) {
  if (symbol.mod & (KMOD_CTRL | KMOD_GUI)) {
    // Keyboards without Latin letters have the shortcuts where an English one has them.
    constexpr SDL_Keycode EndOfLatin = 0x250;
    const int letter = symbol.sym < EndOfLatin ? symbol.sym : 'a' + symbol.scancode - SDL_SCANCODE_A;
    if (letter == 'c') return Key::Copy;
    if (letter == 'x') return Key::Cut;
    if (letter == 'v') return Key::Paste;
    if (letter == 'a') return Key::SelectAll;
  }
  static const std::map<SDL_Keycode, Key> keys{
      {SDLK_AC_BACK, Key::Back},   {SDLK_ESCAPE, Key::Back},         {SDLK_RETURN, Key::Enter},
      {SDLK_KP_ENTER, Key::Enter}, {SDLK_BACKSPACE, Key::Backspace}, {SDLK_DELETE, Key::Delete},
      {SDLK_LEFT, Key::Left},      {SDLK_RIGHT, Key::Right},         {SDLK_UP, Key::Up},
      {SDLK_DOWN, Key::Down},      {SDLK_HOME, Key::Home},           {SDLK_END, Key::End}};
  const auto found = keys.find(symbol.sym);
  return found == keys.end() ? Key::Other : found->second;
}

bool IsUnseen() {
  return std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen";
}

void OnLossOfDisplay(int (*handler)(void*)) {
  if (std::string_view(SDL_GetCurrentVideoDriver()) != "x11") return;
  void* const library = SDL_LoadObject("libX11.so.6");
  using Setter = void* (*)(int (*)(void*));
  if (const auto set = reinterpret_cast<Setter>(SDL_LoadFunction(library, "XSetIOErrorHandler"))) set(handler);
}

// A phone's picture is higher than most desktops.
Vec2 FitOnDesktop(Vec2 size) {
  constexpr float LargestShare = 0.92f;
  SDL_Rect desktop;
  if (IsUnseen() || SDL_GetDisplayUsableBounds(0, &desktop)) return size;
  return size * std::min(1.0f, LargestShare * float(desktop.h) / size.y);
}

}  // namespace

std::unique_ptr<Window> Window::Open(const std::string& title, Vec2 size) {
  const auto fail = [](const char* error) {
    Log::Error("There is no window: {}", error);
    return nullptr;
  };
  // Some desktops tell which program keeps the screen on, and whose sound it is.
  SDL_SetHint(SDL_HINT_APP_NAME, title.c_str());
  const bool isFirst = !SDL_WasInit(SDL_INIT_VIDEO);
  if (isFirst && SDL_InitSubSystem(SDL_INIT_VIDEO)) return fail(SDL_GetError());
  // Without a display SDL falls back on a window that nobody sees.
  if (IsUnseen() && !SDL_getenv("SDL_VIDEODRIVER")) return fail("no display was found");
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  // Held to the end: graphics drivers do not like to be unloaded.
  if (isFirst) SDL_GL_LoadLibrary(nullptr);
  // Or the phone's back key may end the program.
  SDL_SetHint(SDL_HINT_ANDROID_TRAP_BACK_BUTTON, "1");
  // The mouse is reported as a finger, because SDL ignores the press of a mouse button whose last release it has
  // missed. No finger is reported as a mouse.
  SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "1");
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
  // Otherwise SDL cuts what an input method works on into pieces of a few words, each of which looks like the whole.
  SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
  SDL_SetHint(SDL_HINT_ORIENTATIONS, "Portrait PortraitUpsideDown");
  // Otherwise some desktops do without shadows and previews as long as the game is open.
  SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");

  std::unique_ptr<Window> window(new Window);
  size = FitOnDesktop(size);
  window->window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, int(size.x),
                                    int(size.y), SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
  if (!window->window) return fail(SDL_GetError());
  window->context = SDL_GL_CreateContext(window->window);
  if (!window->context) return fail(SDL_GetError());
  SDL_StopTextInput();
  window->MeasureScreen();
  window->KeepPace();
  try {
    window->renderer = std::make_unique<Renderer>();
  } catch (const std::exception& error) {
    return fail(error.what());
  }
  SDL_AddEventWatch(&Window::PauseAtOnce, window.get());
  OnLossOfDisplay(&Window::QuitWithDisplay);
  current = window.get();
  return window;
}

Window::~Window() {
  SDL_DelEventWatch(&Window::PauseAtOnce, this);
  renderer.reset();
  if (context) SDL_GL_DeleteContext(context);
  if (window) SDL_DestroyWindow(window);
  if (current == this) current = nullptr;
}

void Window::SetIcon(Pixels picture) {
  SDL_Surface* const icon = SDL_CreateRGBSurfaceWithFormatFrom(picture.colors.data(), picture.width, picture.height, 32,
                                                               picture.width * 4, SDL_PIXELFORMAT_RGBA32);
  if (icon) SDL_SetWindowIcon(window, icon);
  SDL_FreeSurface(icon);
}

void Window::MeasureScreen() {
  int width = 0, height = 0;
  SDL_GL_GetDrawableSize(window, &width, &height);
  Screen::SetSize({float(width), float(height)});
}

void Window::KeepPace() {
  constexpr int Usual = 60, Slowest = 30;
  SDL_DisplayMode mode;
  const bool isKnown =
      !SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(window), &mode) && mode.refresh_rate >= Slowest;
  // One more than the screen's rate: the screen sets the pace, and the game has to be ready a little earlier. Some
  // systems say 119 where it is 119.9.
  const int rate = isKnown ? mode.refresh_rate + 1 : Usual;
  const int picturesEach = std::max(rate / Usual, 1);
  // With an interval above 1, the X server of a Wayland desktop waits 17 ms for each refresh that is passed over,
  // however fast the screen is.
  SDL_GL_SetSwapInterval(SDL_getenv("WAYLAND_DISPLAY") ? 1 : picturesEach);
  slowFrames = 0;
  frameTime = std::chrono::nanoseconds(std::chrono::seconds(picturesEach)) / rate;
}

void Window::Present() {
  SDL_GL_SwapWindow(window);
  needsPicture = false;
  ++pictures;
}

bool Window::PumpEvents() {
  SDL_Event event;
  while (SDL_PollEvent(&event)) Take(event);
  wantsToQuit |= Device::TakeQuitRequest();
  return !wantsToQuit;
}

void Window::Take(const SDL_Event& event) {
  using Kind = InputEvent::Kind;
  const auto touch = [this, &finger = event.tfinger](Kind kind) {
    const bool isMouse = finger.touchId == SDL_MOUSE_TOUCHID;
    if (isMouse && kind != Kind::TouchMove) mouseIsDown = kind == Kind::TouchDown;
    Input::Add(
        {.kind = kind, .finger = isMouse ? 0 : int(finger.fingerId) + 1, .position = ToPixels(finger.x, finger.y)});
  };
  // A finger that is lifted while the game is out of sight is not reported.
  const auto putAside = [this] {
    Input::Add({.kind = Kind::TouchLost});
    SetPaused(true);
  };
  switch (event.type) {
    case SDL_QUIT:
    case SDL_APP_TERMINATING: wantsToQuit = true; break;
    case SDL_APP_WILLENTERBACKGROUND: putAside(); break;
    case SDL_APP_DIDENTERFOREGROUND:
      SetPaused(false);
      needsPicture = true;
      break;
    case SDL_RENDER_DEVICE_RESET:
      // The phone has lost the graphics meanwhile, and the library has made new ones.
      context = SDL_GL_GetCurrentContext();
      renderer.reset();
      renderer = std::make_unique<Renderer>();
      needsPicture = true;
      break;
    case SDL_WINDOWEVENT:
      // Shown, uncovered, resized, restored: they are rare, and some systems tell only one of them.
      needsPicture = true;
      KeepPace();
      if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) MeasureScreen();
      if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) {
        Input::Add({.kind = Kind::KeysLost});
        // The mouse may be let go over the other program, which not all desktops tell. A finger is heard anywhere.
        if (std::exchange(mouseIsDown, false)) Input::Add({.kind = Kind::TouchLost});
      }
      if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) putAside();
      if (event.window.event == SDL_WINDOWEVENT_RESTORED) SetPaused(false);
      break;
    case SDL_MOUSEWHEEL: {
      int width = 1, height = 1;
      SDL_GetWindowSize(window, &width, &height);
      Input::Add(
          {.kind = Kind::Scroll,
           .position = ToPixels(float(event.wheel.mouseX) / float(width), float(event.wheel.mouseY) / float(height)),
           .way = {event.wheel.preciseX, event.wheel.preciseY}});
      break;
    }
    case SDL_FINGERDOWN:
      KeepPace();
      touch(Kind::TouchDown);
      break;
    case SDL_FINGERMOTION: touch(Kind::TouchMove); break;
    case SDL_FINGERUP: touch(Kind::TouchUp); break;
    case SDL_KEYDOWN:
    case SDL_KEYUP: {
      const Key key = KeyOf(event.key.keysym);
      // Held down, it would close one window after the other and ask again and again whether to quit.
      if (event.key.repeat && key == Key::Back) break;
      Input::Add({.kind = event.type == SDL_KEYDOWN ? Kind::KeyDown : Kind::KeyUp, .key = key});
      isShortcut = event.type == SDL_KEYDOWN && key >= Key::Copy;
      break;
    }
    case SDL_TEXTINPUT:
      // Some keyboards send a shortcut's letter, too. It would take the place of what was just selected.
      if (!isShortcut) Input::Add({.kind = Kind::Text, .text = event.text.text});
      break;
    case SDL_TEXTEDITING: Input::Add({.kind = Kind::Composed, .text = event.edit.text}); break;
    case SDL_TEXTEDITING_EXT:
      Input::Add({.kind = Kind::Composed, .text = event.editExt.text});
      SDL_free(event.editExt.text);
      break;
  }
}

void Window::StartTyping(const Rectangle& pixels) {
  if (!current) return;
  // The system's units may be larger than pixels.
  int width = 0, height = 0;
  SDL_GetWindowSize(current->window, &width, &height);
  const Vec2 screen = Screen::Size(), unit = {screen.x / float(width), screen.y / float(height)};
  const SDL_Rect area{int(pixels.min.x / unit.x), int((screen.y - pixels.max.y) / unit.y),
                      int(pixels.Size().x / unit.x), int(pixels.Size().y / unit.y)};
  SDL_SetTextInputRect(&area);
  SDL_StartTextInput();
}
void Window::StopTyping() {
  if (current) SDL_StopTextInput();
}
bool Window::IsTyping() {
  return current && SDL_IsTextInputActive();
}

std::string Window::Clipboard() {
  char* const text = current ? SDL_GetClipboardText() : nullptr;
  std::string copy = text ? text : "";
  SDL_free(text);
  // A line is often copied with its line break, which would be a blank in a name.
  copy.erase(copy.find_last_not_of("\r\n") + 1);
  return copy;
}
void Window::SetClipboard(const std::string& text) {
  if (current) SDL_SetClipboardText(text.c_str());
}

// A phone may suspend the program right after this event, before anybody reads it from the queue.
int Window::PauseAtOnce(void* window, SDL_Event* event) {
  if (event->type == SDL_APP_WILLENTERBACKGROUND) static_cast<Window*>(window)->SetPaused(true);
  return 0;
}

// Whoever logs out with the game open may take its display away first. The system's library then ends the program as
// soon as this returns.
int Window::QuitWithDisplay(void*) {
  if (current && current->hooks.onQuit) current->hooks.onQuit();
  return 0;
}

void Window::SetPaused(bool pause) {
  if (isPaused == pause) return;
  isPaused = pause;
  // A laptop may sleep while the game lies aside.
  pause ? AllowScreenSaver(window) : SDL_DisableScreenSaver();
  if (Mixer* mixer = Mixer::Get()) mixer->SetPaused(pause);
  if (const auto& hook = pause ? hooks.onPause : hooks.onResume) hook();
}

void Window::Run(World& world, const Hooks& newHooks) {
  using Clock = std::chrono::steady_clock;
  hooks = newHooks;
  auto last = Clock::now(), next = last;
  int picturesBefore = pictures;
  while (PumpEvents()) {
    if (Mixer* mixer = Mixer::Get()) mixer->RestAfter(std::chrono::seconds(5));
    if (isPaused) {
      // Nothing moves and nothing is drawn; the battery is thankful.
      const bool isQuiet = !SDL_WaitEventTimeout(nullptr, 500);
      // On another workspace the game goes on as behind another window.
      if (isQuiet && IsOnOtherWorkspace(window)) SetPaused(false);
      last = next = Clock::now();
      continue;
    }
    const auto now = Clock::now();
    const float seconds = std::chrono::duration<float>(now - last).count();
    // Some desktops take only one to six pictures a second from a window that is covered. After five such frames in a
    // row the game stops waiting for the screen, until the next touch or window event. Slow loading takes fewer frames
    // than that, and frames without a new picture do not wait, so they do not count.
    if (std::exchange(picturesBefore, pictures) != pictures)
      slowFrames = seconds > Time::LongestFrame ? slowFrames + 1 : 0;
    if (slowFrames == 5) SDL_GL_SetSwapInterval(0);
    RunPlayedFrame(world, std::min(seconds, Time::LongestFrame), frameTime / 4);
    last = now;
    // After a stall there is nothing to catch up with.
    next = std::max(next + frameTime, Clock::now() - frameTime);
    std::this_thread::sleep_until(next);
  }
  if (hooks.onQuit) hooks.onQuit();
  hooks = {};
}

}  // namespace kestrune
