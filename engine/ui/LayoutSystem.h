#pragma once

#include <vector>

#include "engine/base/Vector.h"
#include "engine/scene/World.h"

namespace kestrune {

class Rect;

// Does the layouts that nobody has looked at since they were outdated, and fits the canvases to the screen.
class LayoutSystem : public System {
 public:
  static void Add(Rect& rect);
  static void AddResized(Rect& rect);
  void Update() override;

 private:
  // Does the waiting layouts, as far as they don't go round in circles.
  static void Settle();

  static inline std::vector<Ref<Rect>> waiting, resized;
  Vec2 screenSize;
};

}  // namespace kestrune
