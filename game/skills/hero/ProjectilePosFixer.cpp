/*
 * Places the projectile anew in each frame from the target's position, a fixed angle and a radius
 * that eases towards targetRange.
 */
#include "game/skills/hero/ProjectilePosFixer.h"

#include <algorithm>
#include <cmath>

#include "game/skills/kit/Geometry.h"

namespace kestrune {

REGISTER(ProjectilePosFixer);

void ProjectilePosFixer::FixPosition(Ref<Object> target, int fixIdx, int fixIdx2, float angle) {
  fixTarget = target;
  degrees = angle * fixIdx + 11.5f * fixIdx2;
  range = StartRange;
}

void ProjectilePosFixer::OnFrame() {
  if (!fixTarget) return;
  object->SetWorldPosition(fixTarget->WorldPosition() + AtAngle(degrees) * range + Vec3(0, 0.5f));
  // A frame of 0.02 s closes a fifth of the gap; the cap of 1 keeps a long frame from
  // overshooting.
  range = std::lerp(range, targetRange, std::min(Time::Delta() * 10, 1.0f));
}

}  // namespace kestrune
