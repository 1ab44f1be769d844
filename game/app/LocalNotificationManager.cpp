/*
 * Registers the LocalNotificationManager component with the engine and defines nothing else.
 */
#include "game/app/LocalNotificationManager.h"

namespace kestrune {

REGISTER(LocalNotificationManager);

}  // namespace kestrune
