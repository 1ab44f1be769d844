#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Turns a character that is no battle unit to the left or to the right.
class LookAtTarget : public Component {
  CONTENT(LookAtTarget);

 public:
  FIELD(float, characterSize, 1);

  void SetCharacterSize(float size) { characterSize = size; }
  void LookAtTargetPos(Vec3 position);
};

}  // namespace kestrune
