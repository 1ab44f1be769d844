#pragma once

#include <vector>

#include "engine/draw/Input.h"
#include "engine/scene/World.h"
#include "engine/ui/RecentTaps.h"
#include "engine/ui/TouchHandler.h"

namespace kestrune {

// Leads fingers, the mouse and keys to the widgets, once a frame. Every finger is on its own: one may steer while
// another presses a button.
class Touches : public System {
 public:
  // How far a finger may move, in interface units, before it drags.
  static constexpr float Slack = 12;

  struct Finger : Touch {
    bool isOnWidget = false;

   private:
    friend class Touches;
    Ref<Object> pressed, dragged;
    // It went down beside that one while somebody typed there.
    Ref<class InputField> leaves;
    bool isInside = true, taps = true;
  };
  // The fingers that are down.
  static const std::vector<Finger>& All() { return fingers; }
  // Those that came down in this frame, also when they are up again.
  static const std::vector<Finger>& New() { return newFingers; }
  // The back key went down in this frame.
  static bool BackPressed() { return backPressed; }

  // For whoever gives a new meaning to what the player has just tapped: it takes a further tap once his hand has
  // rested, and a button that comes with it where he has tapped once it has rested for so many seconds.
  static void AwaitPause(float beforeNew = 0);

  // For whoever shows by himself what takes rubies, a window or a button, maybe under a hand that taps something else
  // away: it must rest for long enough to read it. Tapping on helps only whoever goes there from elsewhere. Ways out
  // stay free, and so does what takes no rubies by then.
  static void AwaitReading(const Ref<Object>& widget, std::function<bool()> takesRubies = [] { return true; }) {
    recentTaps.AwaitReading(widget, std::move(takesRubies));
  }

  // For whoever covers a widget and hands it the tap that the player has just made on it: he may go on tapping.
  static void PassOn(const Ref<Object>& widget) { recentTaps.PassOn(widget); }

  // For the rest of this world, a finger that comes down beside another one is not read.
  static void ReadOneFingerOnly() { oneFingerOnly = true; }

  Touches();
  void Update() override;

 private:
  static Finger* Find(int finger);
  static void Take(const InputEvent& event);
  static void Begin(const InputEvent& event);
  static void Move(Finger& finger, Vec2 screen);
  static void TryDrag(Finger& finger);
  static void End(Finger finger, bool lost);
  static void TurnWheel(const InputEvent& event);

  static inline std::vector<Finger> fingers, newFingers;
  static inline bool backPressed = false, oneFingerOnly = false;
  static inline RecentTaps recentTaps;
};

}  // namespace kestrune
