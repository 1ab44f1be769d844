#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The options of automatic box opening.
class EquipmentCreateOptionPopup : public Component {
 public:
  Ref<class Button> StartBtn;
};

}  // namespace kestrune
