#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Gets the token by which push messages find this device.
class PushTokenManager : public Component {
  CONTENT(PushTokenManager);
};

}  // namespace kestrune
