#include "engine/scene/World.h"
#include "engine/tween/TweenRunner.h"

namespace kestrune {

void AddSystems(World& world) {
  world.Add<TweenRunner>(Phase::Tweens);
}

}  // namespace kestrune
