#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Destroys its object when the skeleton on it has played an animation through.
class SkeletonFxDestroy : public Component {
  CONTENT(SkeletonFxDestroy);

 public:
  void OnStart() override;
};

}  // namespace kestrune
