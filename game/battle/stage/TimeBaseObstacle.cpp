#include "game/battle/stage/TimeBaseObstacle.h"

#include "game/app/Pending.h"

namespace kestrune {

REGISTER(TimeBaseObstacle);

void TimeBaseObstacle::DestroyAftertime() {
  PENDING();
}

}  // namespace kestrune
