#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/base/Vector.h"
#include "engine/scene/Enum.h"

namespace kestrune {

ENUM(Key, Other, Back, Enter, Backspace, Delete, Left, Right, Up, Down, Home, End, Copy, Cut, Paste, SelectAll);

// What the player or the device did since the last frame, in order. The window adds to it, tests and tours may too.
struct InputEvent {
  // Text is what was typed; Composed is the piece that an input method still works on. After KeysLost the player types
  // in another program.
  enum class Kind { TouchDown, TouchMove, TouchUp, TouchLost, Scroll, KeyDown, KeyUp, KeysLost, Text, Composed };

  Kind kind;
  int finger = 0;   // the mouse is finger 0
  Vec2 position{};  // in pixels from the lower left corner of the screen
  Vec2 way{};       // of a mouse wheel, in steps
  enum Key key = Key::Other;
  std::string text{};
};

class Input {
 public:
  static void Add(InputEvent event) { events.push_back(std::move(event)); }
  // Everything since the last call. The interface takes it once a frame.
  static std::vector<InputEvent> Take() { return std::exchange(events, {}); }

 private:
  static inline std::vector<InputEvent> events;
};

}  // namespace kestrune
