#include "game/battle/stage/TimeBaseObstacle.h"

#include "engine/skeleton/Skeleton.h"

namespace kestrune {

REGISTER(TimeBaseObstacle);

void TimeBaseObstacle::DestroyAftertime() {
  StartRoutine(DestroyAfterTime(Time));
}

Routine TimeBaseObstacle::DestroyAfterTime(float seconds) {
  if (seconds > 0) co_await Seconds{seconds};
  co_await Anim->Set(Aniname);
  object->Destroy();
}

}  // namespace kestrune
