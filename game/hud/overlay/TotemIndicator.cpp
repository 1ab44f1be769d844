#include "game/hud/overlay/TotemIndicator.h"

#include "engine/ui/Rect.h"

namespace kestrune {

REGISTER(TotemIndicator);

}  // namespace kestrune
