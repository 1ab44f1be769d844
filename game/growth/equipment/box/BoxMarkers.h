#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Components that templates may name; they have no behaviour.

class BoxLevelPopup : public Component {
  CONTENT(BoxLevelPopup);
};

class BoxOptionPopup : public Component {
  CONTENT(BoxOptionPopup);
};

class EquipmentBoxPopup : public Component {
  CONTENT(EquipmentBoxPopup);
};

}  // namespace kestrune
