#include "game/hud/DefeatWindow.h"

namespace kestrune {

REGISTER(DefeatWindow);

}  // namespace kestrune
