#include "game/growth/hero/classes/ClassUpCostume.h"

#include "engine/skeleton/Skeleton.h"
#include "game/growth/hero/Dresser.h"

namespace kestrune {

REGISTER(ClassUpCostume);

void ClassUpCostume::SetToCurrentCostume() {
  Dress(CharacterAnim, WornCostumes());
}

}  // namespace kestrune
