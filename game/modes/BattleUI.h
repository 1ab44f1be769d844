#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// The overlay of the fight with the world boss.
class BattleUI : public Component {
  CONTENT(BattleUI);

 public:
  FIELD(Ref<class Button>, CloseBtn);
};

}  // namespace kestrune
