#pragma once

#include "game/app/pools/Pool.h"

namespace kestrune {

// Objects of the present place: units, projectiles, drops, texts. Every place change empties it.
class PoolManager : public Pool {
  CONTENT(PoolManager);

 public:
  static PoolManager* Instance();
};

}  // namespace kestrune
