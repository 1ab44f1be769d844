/*
 * Registers a projectile that adds no behaviour to its base.
 */
#include "game/skills/projectiles/RedDragonProjectile.h"

namespace kestrune {

REGISTER(RedDragonProjectile);

}  // namespace kestrune
