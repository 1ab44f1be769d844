#include "game/town/TownPopup.h"

#include "game/town/TownContent.h"

namespace kestrune {

REGISTER(TownPopup);

}  // namespace kestrune
