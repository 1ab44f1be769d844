/*
 * Shows the fuse if a Player is found above the object, otherwise the blast.
 */
#include "game/battle/units/ExplosionEffect.h"

#include "game/battle/units/Player.h"

namespace kestrune {

REGISTER(ExplosionEffect);

void ExplosionEffect::OnShow() {
  const bool isOnUnit = bool(object->GetInParents<Player>());
  Fuse->SetShown(isOnUnit);
  Blast->SetShown(!isOnUnit);
}

}  // namespace kestrune
