#pragma once

#include "game/app/pools/Pool.h"

namespace kestrune {

// Objects of screens that live for the whole run. Nothing empties it.
class PersistentPool : public Pool {
  CONTENT(PersistentPool);

 public:
  static PersistentPool* Instance();
};

}  // namespace kestrune
