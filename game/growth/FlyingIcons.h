#pragma once

#include <string_view>
#include <vector>

#include "engine/scene/Event.h"

namespace kestrune {

class CropItem;

// The icons that fly from a button to what they pay for. A held button launches only a few at a time.
class FlyingIcons {
 public:
  // The action runs on arrival, as long as the owner of this list lives.
  void Launch(Component& owner, std::string_view sprite, Ref<Object> from, Ref<Object> target, Vec2 bend,
              Action landed);
  // Returns the icons that are still in the air to their pool.
  void RestoreAll();

 private:
  // The oldest first, which is also the next to land.
  std::vector<Ref<CropItem>> inFlight;
};

}  // namespace kestrune
