/*
 * Registers the PushTokenManager component with the engine and defines nothing else.
 */
#include "game/app/PushTokenManager.h"

namespace kestrune {

REGISTER(PushTokenManager);

}  // namespace kestrune
