#include "game/app/loaders/AttackFxLoader.h"

namespace kestrune {

REGISTER(AttackFxLoader);

}  // namespace kestrune
