#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Touches widgets as a player does, through the screen.
struct Finger {
  static Routine Tap(Ref<Object> widget) { return Drag(widget, {}); }
  // A tap, and time for what follows it.
  static Routine Press(Ref<Component> button, float seconds = 0.5f) {
    co_await Tap(button->object);
    co_await RealSeconds{seconds};
  }
  // From the widget's middle, in interface units.
  static Routine Drag(Ref<Object> widget, Vec2 way);
};

}  // namespace kestrune
