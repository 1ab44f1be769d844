#include "game/battle/units/DeadEffect.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(DeadEffect);

void DeadEffect::Initialize(bool) {
  PENDING();
}

}  // namespace kestrune
