#include "game/modes/worldboss/overlay/WorldBossUI.h"

namespace kestrune {

REGISTER(WorldBossUI);

}  // namespace kestrune
