#include "game/hud/StageUI.h"

namespace kestrune {

REGISTER(StageUI);

}  // namespace kestrune
