#pragma once

#include "game/town/TownScreen.h"

namespace kestrune {

// The farm.
class FarmContent : public TownScreen {
  CONTENT(FarmContent);

 public:
  void Initialize() override;
};

}  // namespace kestrune
