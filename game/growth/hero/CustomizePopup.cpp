#include "game/growth/hero/CustomizePopup.h"

namespace kestrune {

REGISTER(CustomizePopup);

}  // namespace kestrune
