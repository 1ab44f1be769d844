#pragma once

#include <functional>
#include <vector>

#include "engine/base/Vector.h"
#include "engine/scene/Ref.h"

namespace kestrune {

class Object;

// Keeps taps from pressing what has only just appeared under the hand. A tap presses a widget that lay there, with the
// same meaning, when the hand went there or last rested. Any other widget can be pressed after a rest of Pause seconds,
// or after Insistence seconds of taps in vain. A price in rubies that has appeared by itself can be pressed after a
// rest of TimeToRead seconds; there, taps in vain help only a hand that has come since. Harmless widgets ignore only
// the second half of a double tap. A rest is counted from when a finger last went up, anywhere on the screen.
class RecentTaps {
 public:
  // In real seconds. Who has rested for so long has seen what lies there now.
  static constexpr float Pause = 0.3f;
  // Who has rested for so long has also read it.
  static constexpr float TimeToRead = 0.8f;
  // Who has tapped on the same widget in vain for so long means it.
  static constexpr float Insistence = 2;

  static bool IsHarmless(const Ref<Object>& widget);
  // A finger comes down there on this widget, or on none. False when it may not press it.
  bool Take(const Ref<Object>& widget, Vec2 screen);
  // The last tap was meant for this widget, which can be seen through the one that took the tap.
  void PassOn(const Ref<Object>& widget);
  // The touch on `pressed` has become a drag. Whoever moves something himself knows that other things lie there now.
  void Forget(const Ref<Object>& pressed, const Ref<Object>& dragged);
  // What was tapped has another meaning from now on, even if it still lies there. A button that appears in this frame
  // where the player has tapped waits for a rest of so many seconds, if that is longer than Pause.
  void Outdate(float pauseBeforeNew);
  // This widget appears now, and is a price as long as it takes rubies.
  void AwaitReading(const Ref<Object>& widget, std::function<bool()> takesRubies);
  // Notes that a hand is at this place, and returns since when.
  double NotePlace(Vec2 screen);
  // A finger has gone up. It could press something, or not.
  void OnRelease(bool couldPress);

 private:
  struct Tap {
    Ref<Object> widget;
    Vec2 screen;
    double since;
  };
  struct Price {
    Ref<Object> widget;
    std::function<bool()> takesRubies;
  };
  struct Hand {
    Vec2 screen;
    double since, touchedAt;
  };
  bool HasChanged(const Tap& tap, const Ref<Object>& widget) const;
  bool IsUnread(const Ref<Object>& widget, Vec2 screen, double hereSince);

  // Those since the hand last rested.
  std::vector<Tap> taps;
  // Where the player has tapped since the hand last rested for long enough to read.
  std::vector<Vec2> places;
  double outdatedAt = -1;
  float pauseBeforeNew = 0;
  // The prices that have appeared by themselves and may not have been read yet, and when the last of them appeared.
  std::vector<Price> unread;
  double cameAt = -1;
  // The places where a hand goes on touching, whatever the other hand does elsewhere meanwhile.
  std::vector<Hand> hands;
  // The widget that the last taps were on, in vain, and since when.
  Ref<Object> wanted;
  double wantedSince = 0;
  double releasedAt = -1, pressedAt = -1;
};

}  // namespace kestrune
