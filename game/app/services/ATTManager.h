#pragma once

#include "engine/scene/Component.h"

namespace kestrune {

// Asks whether the player may be tracked across apps. None of the devices that the game runs on knows that question.
class ATTManager : public Component {
  CONTENT(ATTManager);

 public:
  void ShowATT() {}
};

}  // namespace kestrune
