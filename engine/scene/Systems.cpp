#include "engine/navigation/Navigation.h"
#include "engine/physics/Contacts.h"
#include "engine/scene/World.h"
#include "engine/skeleton/SkeletonRunner.h"
#include "engine/tween/TweenRunner.h"

namespace kestrune {

void AddSystems(World& world) {
  world.Add<Contacts>(Phase::Physics);
  world.Add<Navigation>(Phase::Components);
  world.Add<TweenRunner>(Phase::Tweens);
  world.Add<SkeletonRunner>(Phase::Skeletons);
}

}  // namespace kestrune
