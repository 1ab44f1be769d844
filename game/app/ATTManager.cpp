#include "game/app/ATTManager.h"

namespace kestrune {

REGISTER(ATTManager);

}  // namespace kestrune
