#include "game/app/AttackFxLoader.h"

namespace kestrune {

REGISTER(AttackFxLoader);

}  // namespace kestrune
