#include "game/modes/WorldBoss.h"

#include "engine/scene/World.h"
#include "game/app/Pending.h"

namespace kestrune {

REGISTER(WorldBoss);

WorldBoss* WorldBoss::Instance() {
  return World::Get().Find<WorldBoss>(true).Get();
}

void WorldBoss::StartFight() {
  PENDING();
}

}  // namespace kestrune
