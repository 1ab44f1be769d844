#include "game/modes/worldboss/Magnifier.h"

namespace kestrune {

REGISTER(Magnifier);

void Magnifier::Apply(DrawState& state) const {
  const Vec2 center = object->WorldPosition();
  state.warp = state.warp * Transform2::Make(center * (1 - Factor) + Offset, 0, {Factor, Factor});
}

}  // namespace kestrune
