#include "game/modes/WorldBossUI.h"

namespace kestrune {

REGISTER(WorldBossUI);

}  // namespace kestrune
