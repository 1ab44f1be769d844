#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The choice of a service to link the account with.
class PlatformSelectWindow : public Component {
  CONTENT(PlatformSelectWindow);
};

}  // namespace kestrune
