#include "game/battle/units/Transformation.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(Transformation);

bool Transformation::TransformPlayer() {
  PENDING();
  return false;
}
void Transformation::SetSkeletonColor(Color) {
  PENDING();
}
void Transformation::SetSkeletonEmission(Color, float) {
  PENDING();
}
void Transformation::DoDragonSkillDirection() {
  PENDING();
}

}  // namespace kestrune
