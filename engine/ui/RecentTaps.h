#pragma once

#include <functional>
#include <vector>

#include "engine/base/Vector.h"
#include "engine/scene/Ref.h"

namespace kestrune {

class Object;

// A tap presses what lay there when the hand went there or last rested. What has come later waits for a rest, or for
// two seconds of taps in vain. A price in rubies that has come by itself waits until the hand has rested for long
// enough to read it; tapping on helps only one that has gone there since.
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
  // The last one was meant for this widget, which shines through what took it.
  void PassOn(const Ref<Object>& widget);
  // That was no tap but a drag. Whoever moves something himself knows that other things lie there now.
  void Forget(const Ref<Object>& pressed, const Ref<Object>& dragged);
  // What was pressed stands for something else from now on, though it may still lie there. Before a button that comes
  // at the same moment where he has tapped, the hand must rest for so long.
  void Outdate(float pauseBeforeNew);
  // This one comes now, and is a price as long as it takes rubies.
  void AwaitReading(const Ref<Object>& widget, std::function<bool()> takesRubies);
  // A hand is there. Tells since when.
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
  // Where he has tapped since it last rested for long enough to read.
  std::vector<Vec2> places;
  double outdatedAt = -1;
  float pauseBeforeNew = 0;
  // Those that have come by themselves, the last of them then.
  std::vector<Price> unread;
  double cameAt = -1;
  // Where they go on touching, whatever another one does elsewhere meanwhile.
  std::vector<Hand> hands;
  // The last taps were on this one and in vain, since then.
  Ref<Object> wanted;
  double wantedSince = 0;
  double releasedAt = -1, pressedAt = -1;
};

}  // namespace kestrune
