#include "game/town/TownPopup.h"

namespace kestrune {

REGISTER(TownPopup);

}  // namespace kestrune
