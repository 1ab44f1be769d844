#include "game/battle/stage/LookAtTarget.h"

namespace kestrune {

REGISTER(LookAtTarget);

void LookAtTarget::LookAtTargetPos(Vec3 position) {
  const float side = position.x > object->WorldPosition().x ? 1 : -1;
  object->SetLocalScale({side * characterSize, characterSize, characterSize});
}

}  // namespace kestrune
