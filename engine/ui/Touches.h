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
    // The field in which somebody was typing when the finger went down beside it.
    Ref<class InputField> leaves;
    bool isInside = true, taps = true;
  };
  // The fingers that are down.
  static const std::vector<Finger>& All() { return fingers; }
  // Those that came down in this frame, also when they are up again.
  static const std::vector<Finger>& New() { return newFingers; }
  // The back key went down in this frame.
  static bool BackPressed() { return backPressed; }

  // To be called when what the player has just tapped gets a new meaning: it can be pressed again once his hand has
  // rested. A button that appears in the same frame where he has tapped waits for a rest of `beforeNew` seconds, if
  // that is longer than the usual one.
  static void AwaitPause(float beforeNew = 0);

  // To be called when a window or button that takes rubies appears by itself, or begins to take them, maybe under a
  // hand that taps something else away: the hand must rest for long enough to read it. Taps in vain help only a hand
  // that goes there from elsewhere. Harmless widgets, such as ways out, stay free, and so does what takes no rubies
  // when it is tapped. The same serves a button that ends the game.
  static void AwaitReading(const Ref<Object>& widget, std::function<bool()> takesRubies = [] { return true; }) {
    recentTaps.AwaitReading(widget, std::move(takesRubies));
  }

  // To be called by what covers a widget and hands it the tap just made: the player may go on tapping there.
  static void PassOn(const Ref<Object>& widget) { recentTaps.PassOn(widget); }

  // From now on, a finger that comes down while another one is down is ignored, until the world ends.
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
