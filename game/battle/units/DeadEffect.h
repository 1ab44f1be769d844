#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The bones that a unit leaves where it died.
class DeadEffect : public Component {
  CONTENT(DeadEffect);

 public:
  void Initialize(bool isBoss);
};

}  // namespace kestrune
