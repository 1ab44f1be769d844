#include "game/modes/TowerFloorResult.h"

namespace kestrune {

REGISTER(TowerFloorResult);

}  // namespace kestrune
