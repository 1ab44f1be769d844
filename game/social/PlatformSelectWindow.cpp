#include "game/social/PlatformSelectWindow.h"

namespace kestrune {

REGISTER(PlatformSelectWindow);

}  // namespace kestrune
