#pragma once

#include <concepts>
#include <functional>
#include <optional>
#include <string>

#include "engine/base/Vector.h"
#include "engine/scene/Ref.h"
#include "engine/scene/Routine.h"
#include "harness/player/PlayLog.h"

namespace kestrune {

class Button;
class DropDown;
class Object;
class StageManager;

using Condition = std::function<bool()>;

// Holds once that part of the player's state differs from what it is now.
template <std::equality_comparable T>
Condition Changes(const T& watched) {
  return [&watched, before = watched] { return watched != before; };
}

// The touches of the automatic player. Each step waits a bounded time for what it needs, and meanwhile taps away
// rewards and messages. One that cannot be done throws, and so ends its errand.
class Hand {
 public:
  // The guide or a change of stage has taken the screen away: no failure.
  struct Interrupted {};

  explicit Hand(PlayLog& log) : Log(log) {}

  PlayLog& Log;

  // Before the first step of an errand.
  void Begin();

  // Scrolls to the button where that is needed.
  Routine Tap(Ref<Button> button);
  // Taps, agrees to what is asked then, and counts the content when the result has come.
  Routine Use(std::string content, Ref<Button> button, Condition result);
  // The same for a button whose result is the reward window.
  Routine Claim(std::string content, Ref<Button> button);
  // For so many seconds at most.
  Routine Hold(Ref<Object> widget, Condition goesOn, float seconds);
  Routine Choose(Ref<DropDown> list, int option);
  Routine Wait(std::string what, Condition condition, float seconds = Patience);
  // One step towards a screen without windows.
  Routine CloseWindow();

  // Holds the stick of the village or the lumberyard in that direction, with a second finger.
  Routine Steer(Vec2 direction);
  void ReleaseStick();

  static Routine Touch(Vec2 screen);
  static Routine PressBackKey();

 private:
  static constexpr float Patience = 12;

  // Ends when the widget can be touched.
  Routine Reach(Ref<Object> widget);
  Routine TapAwayOverlay();

  // The battle in which the last step ended.
  Ref<StageManager> battle;
  std::optional<Vec2> stick;
};

}  // namespace kestrune
