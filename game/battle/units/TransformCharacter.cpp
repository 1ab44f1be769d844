#include "game/battle/units/TransformCharacter.h"

namespace kestrune {

REGISTER(TransformCharacter);

}  // namespace kestrune
