#include "game/battle/units/JoyStickController.h"

namespace kestrune {

REGISTER(JoyStickController);

}  // namespace kestrune
