#include "game/app/services/ATTManager.h"

namespace kestrune {

REGISTER(ATTManager);

}  // namespace kestrune
