#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Tells a beaten player how to grow stronger.
class DefeatWindow : public Component {
  CONTENT(DefeatWindow);
};

}  // namespace kestrune
