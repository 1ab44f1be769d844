#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Asks for the permission to track.
class ATTManager : public Component {
  CONTENT(ATTManager);
};

}  // namespace kestrune
