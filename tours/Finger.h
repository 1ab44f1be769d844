#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Touches widgets as a player does, through the screen.
struct Finger {
  static Routine Tap(Ref<Object> widget) { return Drag(widget, {}); }
  // From the widget's middle, in interface units.
  static Routine Drag(Ref<Object> widget, Vec2 way);
};

}  // namespace kestrune
