#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "engine/base/Vector.h"
#include "engine/scene/Ref.h"

namespace kestrune {

class Object;

// A touch presses only what the player has seen at that place when he decided to touch. So this keeps what his taps
// have pressed while they follow each other: where something else lies by now, a further tap was still meant for the
// former, until his hand has rested. Nobody is held back for long: whoever goes on tapping on it in vain means it.
// Where that would take rubies, he must have gone there for it.
class RecentTaps {
 public:
  // In real seconds. Who has rested for so long has seen what lies there now.
  static constexpr float Pause = 0.3f;
  // Who has tapped on the same widget in vain for so long means it.
  static constexpr float Insistence = 2;
  // Who has rested for so long has also read what has come.
  static constexpr float TimeToRead = 0.8f;

  static bool IsHarmless(const Ref<Object>& widget);
  // A finger comes down there on this widget, or on none. False when it is one of them still, and presses nothing.
  bool Take(const Ref<Object>& widget, Vec2 screen);
  // The last one was meant for this widget, which shines through what took it.
  void PassOn(const Ref<Object>& widget);
  // That was no tap but a drag. Whoever moves something himself knows that other things lie there now.
  void Forget(const Ref<Object>& pressed, const Ref<Object>& dragged, Vec2 screen);
  // What was pressed stands for something else from now on, though it may still lie there. Before a button that has
  // come since, the hand must rest for so long.
  void Outdate(float pauseBeforeNew);
  // This one comes now. Until the hand has rested long enough to read it, or has gone there from elsewhere and insists,
  // nothing in it is pressed but what is harmless, as long as it takes rubies.
  void AwaitReading(const Ref<Object>& widget, std::function<bool()> takesRubies);
  // This one was pressed, and takes no second half of a double tap.
  void EndDoubleTap(const Ref<Object>& pressed);
  // A hand is there, on purpose or perhaps not. Tells since when.
  double NotePlace(Vec2 screen, bool isSure);
  // A finger has gone up. It was one of them still, or could press something.
  void OnRelease(bool couldPress);

 private:
  struct Tap {
    Ref<Object> pressed;
    Vec2 screen;
    bool isOutdated = false, hasHit = bool(pressed);
  };
  struct Unread {
    Ref<Object> widget;
    std::function<bool()> takesRubies;
  };
  // A hand that goes on touching there, whatever another one does elsewhere meanwhile.
  struct Stay {
    Vec2 screen;
    double since, touchedAt;
    // Since then something was pressed or dragged elsewhere.
    bool mayHaveLeft = false;
  };
  static bool LiesThere(const Tap& tap, const Ref<Object>& widget);

  std::vector<Tap> taps;
  // The buttons that have been in sight since the hand last rested, by their serial numbers.
  std::vector<std::uint64_t> seen;
  float pauseBeforeNew = Pause;
  // What has come by itself, the last of it then.
  std::vector<Unread> unread;
  double cameAt = -1;
  std::vector<Stay> stays;
  // Takes no second half of a double tap.
  Ref<Object> pressedOnce;
  // The last taps were on this one and in vain, since then.
  Ref<Object> refused;
  double refusedSince = 0;
  double releasedAt = -1, pressedAt = -1;
};

}  // namespace kestrune
