#include "game/battle/stage/SectionCoinSpawner.h"

namespace kestrune {

REGISTER(SectionCoinSpawner);

}  // namespace kestrune
