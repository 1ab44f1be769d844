#include "engine/physics/Contacts.h"
#include "engine/scene/World.h"
#include "engine/tween/TweenRunner.h"

namespace kestrune {

void AddSystems(World& world) {
  world.Add<Contacts>(Phase::Physics);
  world.Add<TweenRunner>(Phase::Tweens);
}

}  // namespace kestrune
