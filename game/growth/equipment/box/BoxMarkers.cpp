#include "game/growth/equipment/box/BoxMarkers.h"

namespace kestrune {

REGISTER(BoxLevelPopup);
REGISTER(BoxOptionPopup);
REGISTER(EquipmentBoxPopup);

}  // namespace kestrune
