#pragma once

#include "game/battle/units/Projectile.h"

namespace kestrune {

// The fireball of a dragon's crash; all that sets it apart is in its template.
class RedDragonProjectile : public Projectile {
  CONTENT(RedDragonProjectile);
};

}  // namespace kestrune
