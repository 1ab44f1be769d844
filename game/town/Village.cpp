#include "game/town/Village.h"

#include "engine/scene/World.h"
#include "game/app/Pending.h"

namespace kestrune {

REGISTER(Village);

Village* Village::Instance() {
  return World::Get().Find<Village>(true).Get();
}

void Village::ActivateTown() {
  PENDING();
}
void Village::ActivateGuild() {
  PENDING();
}
void Village::ActivateNoguildDot(bool) {
  PENDING();
}

}  // namespace kestrune
