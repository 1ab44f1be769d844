#include "game/battle/stage/CustomEnemySpawner.h"

namespace kestrune {

REGISTER(CustomEnemySpawner);

}  // namespace kestrune
