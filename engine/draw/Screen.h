#pragma once

#include <algorithm>

#include "engine/base/Vector.h"
#include "engine/draw/Units.h"

namespace kestrune {

// The picture that players look at, measured in pixels from its lower left corner. There is one even without a window.
class Screen {
 public:
  static Vec2 Size() { return size; }
  static void SetSize(Vec2 pixels);
  // How many pixels an interface unit takes. On a wide screen the layout keeps the reference height.
  static float PixelsPerUnit() { return std::min(size.x / ReferenceSize.x, size.y / ReferenceSize.y); }
  // How many draw calls the last picture took.
  static int DrawCalls() { return drawCalls; }

 private:
  friend class Renderer;
  static inline Vec2 size = ReferenceSize;
  static inline int drawCalls = 0;
};

}  // namespace kestrune
