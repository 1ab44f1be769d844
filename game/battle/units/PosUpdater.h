#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Keeps an effect on a moving object, and hides the effect when that object is hidden.
class PosUpdater : public Component {
  CONTENT(PosUpdater);

 public:
  void SetTarget(Ref<Object> followed, Vec3 offset) {
    target = followed;
    addPos = offset;
  }

  void OnLateFrame() override;

 private:
  Ref<Object> target;
  Vec3 addPos;
};

}  // namespace kestrune
