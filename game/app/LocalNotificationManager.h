#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Reminders that the device shows while the game rests.
class LocalNotificationManager : public Component {
  CONTENT(LocalNotificationManager);
};

}  // namespace kestrune
