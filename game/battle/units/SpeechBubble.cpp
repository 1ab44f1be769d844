#include "game/battle/units/SpeechBubble.h"

#include <cmath>

#include "game/battle/units/Player.h"

namespace kestrune {

REGISTER(SpeechBubble);

void SpeechBubble::OnLateFrame() {
  if (!target) return;
  const Vec3 scale = object->LocalScale();
  object->SetLocalScale({std::copysign(scale.x, target->LooksRight() ? 1.0f : -1.0f), scale.y, scale.z});
}

}  // namespace kestrune
