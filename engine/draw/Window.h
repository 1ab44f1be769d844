#pragma once

#include <chrono>
#include <functional>
#include <memory>
#include <string>

#include "engine/base/Vector.h"
#include "engine/draw/Units.h"

struct SDL_Window;
union SDL_Event;

namespace kestrune {

class Renderer;
class World;
struct Pixels;

// The window with its graphics. There is one at most; without any, everything runs the same and nothing is drawn.
// With SDL_VIDEODRIVER=offscreen it needs no display.
class Window {
 public:
  // Null and a log line where no picture can be made.
  static std::unique_ptr<Window> Open(const std::string& title, Vec2 size = ReferenceSize);
  ~Window();
  Window(const Window&) = delete;
  Window& operator=(const Window&) = delete;

  // What the system shows beside the title.
  void SetIcon(Pixels picture);

  static Window* Current() { return current; }
  Renderer& GetRenderer() { return *renderer; }

  // Hands what has happened to Input. False once the player wants to quit.
  bool PumpEvents();
  void Present();
  // The picture on the screen is lost, or there was none yet.
  bool NeedsPicture() const { return needsPicture; }
  // How many were shown.
  int Pictures() const { return pictures; }

  // The keyboard on the screen, where the device has one; typed text comes as input either way.
  static void StartTyping(const Rectangle& pixels);
  static void StopTyping();
  // False as well once the player has put the keyboard away with the device's own key or gesture.
  static bool IsTyping();
  static std::string Clipboard();
  static void SetClipboard(const std::string& text);

  // Runs the world at about 60 frames a second until the player quits, and holds it while the device pauses the game.
  // onPause and onQuit are the moments to save.
  struct Hooks {
    std::function<void()> onPause, onResume, onQuit;
  };
  void Run(World& world, const Hooks& hooks);

 private:
  Window() = default;
  void Take(const SDL_Event& event);
  static int PauseAtOnce(void* window, SDL_Event* event);
  static int QuitWithDisplay(void* display);
  void SetPaused(bool pause);
  void MeasureScreen();
  // Shows every frame for the same number of screen refreshes, or whatever moves would jerk.
  void KeepPace();

  static inline Window* current = nullptr;

  SDL_Window* window = nullptr;
  void* context = nullptr;
  std::unique_ptr<Renderer> renderer;
  Hooks hooks;
  bool wantsToQuit = false, isPaused = false, needsPicture = true, mouseIsDown = false, isShortcut = false;
  int pictures = 0, slowFrames = 0;
  std::chrono::nanoseconds frameTime{};
};

}  // namespace kestrune
