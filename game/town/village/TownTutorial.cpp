#include "game/town/village/TownTutorial.h"

#include "game/app/Pending.h"
#include "game/town/village/TownMap.h"

namespace kestrune {

Routine TownTutorial(Ref<TownMap>) {
  PENDING();
  co_return;
}

}  // namespace kestrune
