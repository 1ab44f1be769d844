#include "game/growth/hero/HeroFrame.h"

namespace kestrune {

REGISTER(HeroFrame);

}  // namespace kestrune
