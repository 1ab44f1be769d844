#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/base/Vector.h"
#include "engine/scene/Ref.h"

namespace kestrune {

class Object;

// A shown widget that answers touches or drags, in the interface or in the world.
struct Touchable {
  Ref<Object> widget;
  // In pixels: its middle, and the way from there to its upper right corner.
  Vec2 screen, halfSize;
  // A scroll view or a slider.
  bool isDragged = false;

  // All whose middle is on the screen, some covered ones too, in the order of the tree.
  static std::vector<Touchable> All();
  // The last one of that name, or end of a path, that a finger reaches.
  static std::optional<Touchable> Find(std::string_view name);

  // A point at which a finger reaches it; nothing when it is covered, locked or switched off.
  std::optional<Vec2> FindFreePoint() const;
};

}  // namespace kestrune
