#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/Vector.h"
#include "engine/scene/Ref.h"

namespace kestrune {

class Object;

// A touch presses only what the player has seen at that place when he decided to touch. So this keeps what his taps
// have pressed while they follow each other: where something else lies by now, a further tap was still meant for the
// former, until his hand has rested.
class RecentTaps {
 public:
  // In real seconds. Who has rested for so long has seen what lies there now.
  static constexpr float Pause = 0.3f;

  // Whether a finger that comes down there on this widget is one of them still, and means what they have pressed.
  bool Include(const Ref<Object>& widget, Vec2 screen);
  // It is not, and presses this one, or nothing.
  void Add(Ref<Object> pressed, Vec2 screen);
  // The last one was meant for this widget, which shines through what took it.
  void PassOn(const Ref<Object>& widget);
  // That was no tap but a drag.
  void Forget(const Ref<Object>& pressed);
  // What was pressed stands for something else from now on, though it may still lie there.
  void Outdate(float pause);
  // A finger has gone up, whatever it did.
  void OnRelease();

 private:
  void LookAround(double rest, std::vector<std::uint64_t> shown);

  struct Tap {
    Ref<Object> pressed;
    Vec2 screen;
    // Set when it got another meaning: how long the hand must rest before a button that has come since, and for `Pause`
    // at most before all others.
    float pause = 0;
    bool hasHit = bool(pressed);
  };
  std::vector<Tap> taps;
  // The buttons that have been in sight since the hand last rested, by their serial numbers.
  std::vector<std::uint64_t> seen;
  // Those before the last change of meaning.
  std::vector<std::uint64_t> seenBefore;
  double releasedAt = -1;
};

}  // namespace kestrune
