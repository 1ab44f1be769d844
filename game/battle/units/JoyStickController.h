#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The area in which a touch brings up the stick.
class JoyStickController : public Component {
  CONTENT(JoyStickController);

 public:
  FIELD(Ref<class VirtualJoyStick>, JoyStick);
};

}  // namespace kestrune
