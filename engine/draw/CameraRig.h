#pragma once

#include <optional>

#include "engine/base/Vector.h"
#include "engine/draw/VirtualCamera.h"
#include "engine/scene/World.h"

namespace kestrune {

// Puts the world camera where the virtual cameras want it, after everything has moved.
class CameraRig : public System {
 public:
  void Update() override;

 private:
  struct Shot {
    Vec2 middle;
    float size;
  };

  Ref<VirtualCamera> lead;
  // Nothing before the first picture.
  std::optional<Shot> last;
  // What was shown when the lead changed, and the share of the way that the picture has come from there.
  Shot from{};
  float blended = 1;
};

}  // namespace kestrune
