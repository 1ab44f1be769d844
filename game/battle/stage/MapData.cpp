#include "game/battle/stage/MapData.h"

namespace kestrune {

REGISTER(MapData);

}  // namespace kestrune
