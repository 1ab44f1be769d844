#pragma once

#include "game/town/TownScreen.h"

namespace kestrune {

// The restaurant's kitchen.
class CookContent : public TownScreen {
  CONTENT(CookContent);

 public:
  void Initialize() override;
};

}  // namespace kestrune
